/*
 * Passes the four image callbacks to the components below through context. A nested provider
 * replaces the outer value as a whole, including callbacks it was not given.
 */
import { type ReactNode, useMemo } from "react";
import { type ImageSource, ImageSourceContext } from "./image-source-context.ts";

/** How the pictures inside find their addresses. */
export function ImageSourceProvider({
  resolveUrl,
  resolveAsync,
  onError,
  onUnmount,
  children,
}: ImageSource & { children: ReactNode }) {
  // Keep the callbacks stable: a new one makes a new value and renders each consumer again.
  const value = useMemo(
    () => ({ resolveUrl, resolveAsync, onError, onUnmount }),
    [resolveUrl, resolveAsync, onError, onUnmount],
  );
  return <ImageSourceContext value={value}>{children}</ImageSourceContext>;
}
