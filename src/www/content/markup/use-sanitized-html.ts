import { useMemo } from "react";
import { sanitizeHtml } from "./sanitize-html.ts";

/** For the property that sets an element's inner HTML. */
export const useSanitizedHtml = (html: string, { nonce }: { nonce?: string | undefined } = {}): { __html: string } =>
  useMemo(() => ({ __html: sanitizeHtml(html, { nonce }) }), [html, nonce]);
