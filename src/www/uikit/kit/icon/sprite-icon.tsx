import type { ReactNode } from "react";
import { useInsertionEffect } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useDesignThemeName } from "#www/uikit/design/theme/theme-context.ts";
import { type FileIconName, fileIconDrawings } from "#www/uikit/icons/file-icon-drawings.ts";
import { type IconName, iconDrawings } from "#www/uikit/icons/icon-drawings.ts";
import { addToSprite } from "#www/uikit/icons/icon-sprite.ts";
import { type AriaProps, ariaAttributes } from "#www/uikit/kit/aria-props.ts";
import type { Props } from "#www/uikit/props.ts";
import "./icon.css";

const block = uiBlock("icon");

export type IconId = IconName | `${IconName}-v2`;
export type IconSize = "xs" | "s" | "sm" | "md" | "xl";
export type IconColor = "primary" | "secondary" | "destructive" | "attention" | "accent" | "ok" | "static-light";

type IconLookProps = Pick<AriaProps, "ARIALabel" | "ARIARole" | "ARIALive"> &
  Props<{
    color?: IconColor;
    padded?: boolean;
    bordered?: boolean;
    inverted?: boolean;
    shrink?: boolean;
    rtlSupport?: boolean;
    className?: ClassMixin;
    nodeId?: string;
    testTag?: string;
  }>;

interface SymbolIconProps extends IconLookProps {
  symbolId: string;
  drawing: string;
  rotation?: number;
  size: IconSize;
  withSizing?: boolean;
}

function SymbolIcon({ symbolId, drawing, rotation = 0, size, withSizing, ...look }: SymbolIconProps): ReactNode {
  useInsertionEffect(() => addToSprite(symbolId, drawing, rotation), [symbolId, drawing, rotation]);
  const themeName = useDesignThemeName();
  const { color = themeName ? "primary" : undefined, bordered, padded, inverted, shrink, rtlSupport } = look;
  const className = block({
    bordered,
    padded,
    color,
    inverted,
    "with-sizing": withSizing,
    "rtl-support": rtlSupport,
    shrink,
  }).mix(look.className);
  return (
    <span
      className={className}
      {...ariaAttributes({
        ARIARole: look.ARIARole ?? (look.ARIALabel ? "img" : undefined),
        ARIALabel: look.ARIALabel,
        ARIALive: look.ARIALive,
      })}
      data-test-tag={look.testTag}
      id={look.nodeId}
    >
      <svg className={block("svg", { size })} aria-hidden="true">
        <use href={`#${symbolId}`} />
      </svg>
    </span>
  );
}

// One glyph serves both: a handset that is put down is the same handset, turned.
const rotations: Partial<Record<IconName, number>> = { "call-end-solid": 135 };

export type SpriteIconProps = IconLookProps & { id: IconId; size: IconSize };

export function SpriteIcon({ id, size, ...look }: SpriteIconProps) {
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

export type FileIconProps = IconLookProps & Props<{ id: string; size?: IconSize }>;

export function FileIcon({ id, size = "md", ...look }: FileIconProps) {
  const name: FileIconName = Object.hasOwn(fileIconDrawings, id) ? (id as FileIconName) : "blank";
  return <SymbolIcon symbolId={`file-${name}`} drawing={fileIconDrawings[name]} size={size} withSizing {...look} />;
}
