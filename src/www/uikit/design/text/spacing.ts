/*
 * Turns a spacing shorthand into class names for margin or padding: the hooks parse it into sides
 * and pass these to the block's class builder along with mix.
 */
import { useMemo } from "react";
import type { ClassPart } from "#www/uikit/class-names/join-class-names.ts";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";

const marginBlock = cn("Margin");
const paddingBlock = cn("Padding");

/** "4m 8m" as in style sheets: top, right, bottom, left. */
export function parseSpacing(shorthand: string | undefined) {
  if (!shorthand) return {};
  // A default can refer just to names before it, so right has to precede left. Values are
  // separated by a single space.
  const [top, right = top, bottom = top, left = right] = shorthand.split(" ");
  return { top, right, bottom, left };
}

export function useMarginClass(shorthand?: string, mix?: ClassPart): string {
  const sides = useMemo(() => parseSpacing(shorthand), [shorthand]);
  return marginBlock(sides, mix);
}

export function usePaddingClass(shorthand?: string, mix?: ClassPart): string {
  const sides = useMemo(() => parseSpacing(shorthand), [shorthand]);
  return paddingBlock(sides, mix);
}
