import { useMemo } from "react";

/** The handler with its second argument fixed; nothing without a handler. */
export const useBoundHandler = <E, Extra>(
  handler: ((event: E, extra: Extra) => void) | undefined,
  extra: Extra,
): ((event: E) => void) | undefined =>
  useMemo(() => handler && ((event: E) => handler(event, extra)), [handler, extra]);
