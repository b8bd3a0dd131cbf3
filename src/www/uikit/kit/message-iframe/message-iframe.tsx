/*
 * Listens on the page's window while a handler is given, and matches the source of each message
 * with the frame behind the ref, so several frames on one page keep their messages apart.
 */
import { type IframeHTMLAttributes, type Ref, useEffect } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import type { Props } from "#www/uikit/props.ts";

export type MessageIframeProps = Omit<IframeHTMLAttributes<HTMLIFrameElement>, "title"> & { title: string } & Props<{
    onMessage?: (event: MessageEvent) => void;
    ref?: Ref<HTMLIFrameElement>;
  }>;

/** A frame that hands over what its own content posts, and nothing of other windows. */
export function MessageIframe({ onMessage, ref, title, ...rest }: MessageIframeProps) {
  const frame = useObjectRef(ref);
  // The effect depends on whether there is a handler, not on which one, so a new inline function
  // does not by itself subscribe again.
  const isListening = onMessage !== undefined;
  const handle = useEventCallback((event: MessageEvent) => {
    // A message may have no source, and a detached frame has a null `contentWindow`; without the
    // first test the two nulls would match.
    if (event.source && event.source === frame.current?.contentWindow) onMessage?.(event);
  });
  useEffect(() => {
    if (!isListening) return;
    window.addEventListener("message", handle);
    return () => window.removeEventListener("message", handle);
  }, [isListening, handle]);
  return <iframe {...rest} title={title} ref={frame} />;
}
