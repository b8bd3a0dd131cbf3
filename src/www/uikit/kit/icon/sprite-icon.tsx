/*
 * Shows a glyph by its id in two ways: with the size as part of the symbol id, or with one symbol
 * for all sizes and the `withSizing` class. Both look the drawing up without the "-v2" ending but
 * keep it in the symbol id.
 */
import { type IconName, iconDrawings } from "#www/uikit/icons/icon-drawings.ts";
import type { Props } from "#www/uikit/props.ts";
import { type IconLookProps, type IconSize, SymbolIcon } from "./symbol-icon.tsx";

export type { IconColor, IconSize } from "./symbol-icon.tsx";
export type IconId = IconName | `${IconName}-v2`;

// One glyph serves both: a handset that is put down is the same handset, turned.
const rotations: Partial<Record<IconName, number>> = { "call-end-solid": 135 };

export type SpriteIconProps = IconLookProps & { id: IconId; size: IconSize };

export function SpriteIcon({ id, size, ...look }: SpriteIconProps) {
  // "call-end-solid-v2" at size "md" finds the drawing and the 135 turn of "call-end-solid", under
  // the symbol id "call-end-solid-v2-md".
  const name = id.replace(/-v2$/, "") as IconName;
  return (
    <SymbolIcon
      symbolId={`${id}-${size}`}
      drawing={iconDrawings[name]}
      rotation={rotations[name] ?? 0}
      size={size}
      {...look}
    />
  );
}

export type SizedIconProps = IconLookProps & Props<{ id: IconId; size?: IconSize }>;

export function SizedIcon({ id, size = "md", ...look }: SizedIconProps) {
  const name = id.replace(/-v2$/, "") as IconName;
  return <SymbolIcon symbolId={`icon-${id}`} drawing={iconDrawings[name]} size={size} withSizing {...look} />;
}
