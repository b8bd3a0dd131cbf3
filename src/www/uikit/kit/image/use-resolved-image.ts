/*
 * Works out the address of an image from the callbacks in the context. Without a resolver the
 * source is its own address. An address marked `async` is fetched in an effect, and `url` stays
 * undefined until the first answer. `reload` raises the attempt, which runs that effect again.
 */
import { useCallback, useEffect, useState } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
import { type ImageProps, useImageSourceContext } from "./image-source-context.ts";

/**
 * One shared object, so the default keeps its identity between renders.
 */
const noProps: ImageProps = {};

type ImageOptions = Props<{ src?: string; onError?: () => void; additionalProps?: ImageProps }>;

/** Turns an image source into the address to show, fetching it first where the application says so. */
export function useResolvedImage({ src, onError, additionalProps = noProps }: ImageOptions) {
  const source = useImageSourceContext();
  const resolved = src ? (source.resolveUrl?.(src, additionalProps) ?? { url: src }) : undefined;
  const { resolveAsync } = source;
  // Without a `resolveAsync` callback, an address marked `async` is used as it stands.
  const asyncUrl = resolved && "async" in resolved && resolved.async && resolveAsync ? resolved.url : undefined;

  const [loaded, setLoaded] = useState<{ from: string; url: string }>();
  const [isAsyncLoadFailed, setAsyncLoadFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  const reportError = useEventCallback(() => onError?.());
  const forget = useEventCallback((old: string) => source.onUnmount?.(old, additionalProps));

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt loads the same address again
  useEffect(() => {
    setAsyncLoadFailed(false);
    if (!asyncUrl || !resolveAsync) return;
    const request = new AbortController();
    resolveAsync(asyncUrl, request.signal).then(
      url => {
        // An aborted request may still settle, and its late answer must not replace a newer one.
        if (!request.signal.aborted) setLoaded({ from: asyncUrl, url });
      },
      () => {
        if (request.signal.aborted) return;
        setAsyncLoadFailed(true);
        reportError();
      },
    );
    return () => request.abort("changed");
  }, [asyncUrl, resolveAsync, attempt]);

  // The cleanup keeps the source it was made for, so `forget` gets the old one both after a change
  // and on unmount.
  useEffect(() => {
    if (src) return () => forget(src);
  }, [src, forget]);

  const reload = useCallback(() => setAttempt(count => count + 1), []);
  const errorHandler = useEventCallback(() => {
    onError?.();
    if (src) source.onError?.(src);
  });
  // An answer for an earlier address is ignored, so a changed source does not show the previous
  // picture. During a reload of the same address the last answer stays.
  const url = asyncUrl ? (loaded?.from === asyncUrl ? loaded.url : undefined) : resolved?.url;
  return { url, isAsyncLoadFailed, reload, errorHandler };
}
