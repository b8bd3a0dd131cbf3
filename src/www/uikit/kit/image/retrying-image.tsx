/*
 * Shows a picture at the address that the resolving hook returns and counts its failures. A
 * failure in fetching the address or in loading the picture raises the count and takes the picture
 * away. After the wait a timer asks the hook to reload and lets the picture come back. Once the
 * count has reached the limit, the next failure goes to the caller.
 */
import { type ImgHTMLAttributes, type Ref, useEffect, useState } from "react";
import type { Props } from "#www/uikit/props.ts";
import type { ImageProps } from "./image-source-context.ts";
import { useResolvedImage } from "./use-resolved-image.ts";
import "./retrying-image.css";

const firstRetryMs = 1000;

export type RetryingImageProps = Omit<ImgHTMLAttributes<HTMLImageElement>, "src" | "onError"> &
  Props<{
    src?: string;
    maxRetries?: number;
    /** Fades in once loaded. */
    animated?: boolean;
    additionalProps?: ImageProps;
    /** Called when the last attempt has failed. */
    onError?: () => void;
    ref?: Ref<HTMLImageElement>;
  }>;

/** A picture that tries again when its address does not answer, each time after a longer wait. */
export function RetryingImage({
  src,
  maxRetries = 3,
  animated = true,
  additionalProps,
  onError,
  className = "",
  onLoad,
  ...rest
}: RetryingImageProps) {
  const [failures, setFailures] = useState({ src, count: 0, isWaiting: false });
  const [loadedSrc, setLoadedSrc] = useState<string>();
  // Set during the render, so a new source starts from zero at once; the changed state also clears
  // a timer still waiting for the old one.
  if (failures.src !== src) setFailures({ src, count: 0, isWaiting: false });

  const handleFailure = () => {
    if (failures.count < maxRetries) setFailures({ src, count: failures.count + 1, isWaiting: true });
    else onError?.();
  };
  const { url, reload, errorHandler } = useResolvedImage({ src, additionalProps, onError: handleFailure });

  useEffect(() => {
    if (!failures.isWaiting) return;
    // With three retries the waits are 1000, 2000 and 4000 ms, and the fourth failure reaches
    // `onError`.
    const timer = setTimeout(
      () => {
        reload();
        setFailures(current => ({ ...current, isWaiting: false }));
      },
      firstRetryMs * 2 ** (failures.count - 1),
    );
    return () => clearTimeout(timer);
  }, [failures, reload]);

  // Removing the element matters: the browser tries the same address again because a new `img` is
  // mounted after the wait.
  if (!url || failures.isWaiting) return null;
  const fade = animated ? ` ui-retrying-image${loadedSrc === src ? " ui-retrying-image_loaded" : ""}` : "";
  return (
    <img
      alt=""
      {...rest}
      className={`${className}${fade}`.trim()}
      src={url}
      onError={errorHandler}
      onLoad={event => {
        if (animated) setLoadedSrc(src);
        onLoad?.(event);
      }}
    />
  );
}
