/*
 * Shows the drawing of a file type through the shared symbol component, or the blank one for an id
 * without a drawing.
 */
import { type FileIconName, fileIconDrawings } from "#www/uikit/icons/file-icon-drawings.ts";
import type { Props } from "#www/uikit/props.ts";
import { type IconLookProps, type IconSize, SymbolIcon } from "./symbol-icon.tsx";

export type FileIconProps = IconLookProps & Props<{ id: string; size?: IconSize }>;

/** The icon of a file type. */
export function FileIcon({ id, size = "md", ...look }: FileIconProps) {
  // An own-key check keeps inherited names such as "toString" from passing as drawings.
  const name: FileIconName = Object.hasOwn(fileIconDrawings, id) ? (id as FileIconName) : "blank";
  return <SymbolIcon symbolId={`file-${name}`} drawing={fileIconDrawings[name]} size={size} withSizing {...look} />;
}
