/*
 * Renders in two passes: the first draws nothing and attaches the host to the page, the second
 * fills it, so the content mounts straight into the document and can be measured or focused.
 */
import { type ReactNode, useLayoutEffect, useState } from "react";
import { createPortal } from "react-dom";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";

type BodyPortalProps = Props<{ children?: ReactNode; elementFactory?: () => HTMLElement; onMount?: () => void }>;

/** Puts its content at the end of the page, in a host of its own. */
export function BodyPortal({ children, elementFactory, onMount }: BodyPortalProps) {
  // The initialiser runs once for each mounted component, so a factory passed later has no effect
  // on the host.
  const [host] = useState(() => elementFactory?.() ?? document.createElement("div"));
  const [isMounted, setMounted] = useState(false);
  const tellMount = useEventCallback(onMount);
  useLayoutEffect(() => {
    document.body.append(host);
    setMounted(true);
    // The state change above is only queued, so `onMount` is told when the host is attached but
    // still without its content.
    tellMount();
    return () => host.remove();
  }, [host, tellMount]);
  return isMounted ? createPortal(children, host) : null;
}
