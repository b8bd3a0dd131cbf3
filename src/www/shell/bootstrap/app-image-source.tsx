/*
 * Builds one image loader from the image cache, the registry transport and the error log, and
 * provides it to the components inside `AppImageSource`. It is created when the module loads, so
 * mounted providers share it.
 */
import type { ReactNode } from "react";
import { isNetworkFailureResponse } from "#shared/values/values.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { namedCaches } from "#www/state/controllers/named-caches.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { getFileHostAuthMode } from "#www/transport/registry/file-host-auth-mode.ts";
import { registryTransport } from "#www/transport/registry/registry-api.ts";
import { isHttpError } from "#www/transport/registry/registry-error.ts";
import { ImageSourceProvider } from "#www/uikit/kit/image/image-source-provider.tsx";
import { createImageLoader } from "./image-loader.ts";

const images = namedCaches.get("images");

const loader = createImageLoader({
  cache: {
    // The optional calls make a missing cache act like an empty one: `get` gives undefined and the
    // other two do nothing.
    get: src => images?.get(src),
    add: (src, entry) => images?.add(src, entry),
    remove: src => images?.remove(src),
  },
  getAuthKind: getFileHostAuthMode,
  requestImage: src =>
    registryTransport.requestImage(src, { waitOnlineTokenProvider: transport.waitUntilReadyProviderFactory() }),
  // The type check goes first because `response` is read from HTTP errors only; any other error
  // gives false.
  isNetworkFailure: error => isHttpError(error) && isNetworkFailureResponse(error.response),
  report: (error, src) => logAppError(error, { sourceMethod: "useImage", source: "backend", additional: { src } }),
});

export const AppImageSource = ({ children }: { children: ReactNode }) => (
  <ImageSourceProvider {...loader}>{children}</ImageSourceProvider>
);
