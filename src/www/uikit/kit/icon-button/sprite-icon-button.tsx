/*
 * Lets callers of the plain icon button pass an icon id in place of a ready node. The media
 * variant adds class names built from its own props and hands the remaining ones down, so a single
 * set of props travels through both components to the button.
 */
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { type IconId, type IconSize, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { cellBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import { IconButton, type IconButtonProps } from "./icon-button.tsx";

export type SpriteIconButtonProps = Omit<IconButtonProps, "icon" | "size"> &
  Props<{
    iconId: IconId | null;
    size?: IconSize;
    paddingless?: boolean;
    bordered?: boolean;
  }>;

export function SpriteIconButton({
  iconId,
  size = "md",
  paddingless,
  bordered,
  rtlSupport,
  ...rest
}: SpriteIconButtonProps) {
  // A null id gives the button no icon. `size`, `rtlSupport` and the frame flags are taken out of
  // `rest`, so they shape the icon and do not reach the button.
  const icon = iconId && (
    <SpriteIcon id={iconId} size={size} padded={!paddingless} bordered={bordered} rtlSupport={rtlSupport} />
  );
  return <IconButton icon={icon} {...rest} />;
}

export type MediaIconButtonProps = SpriteIconButtonProps &
  Props<{
    media?: ClassMixin;
    mediaBehaviour?: ClassMixin;
    gap?: ClassMixin;
    childMedia?: ClassMixin;
  }>;

/** A button that the width of the window shows or hides. */
export function MediaIconButton({ media, mediaBehaviour, gap, childMedia, ...rest }: MediaIconButtonProps) {
  return (
    <SpriteIconButton
      className={cellBlock({ fullwidth: rest.fullwidth }).mix(media, mediaBehaviour, gap)}
      childrenClassName={childMedia}
      {...rest}
    />
  );
}
