/*
 * Translates avatar size names into the image size asked of the server and the size of the design
 * system's picture. The picture sizes are a Record over the names, so a new name without an entry
 * does not compile.
 */
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { UserPicSize } from "#www/uikit/design/user-pic/user-pic.tsx";

export type AvatarSizeName =
  "xxxs" | "xxs" | "xs" | "s" | "m" | "l" | "xl" | "xxl" | "xxxl" | "inline-s" | "inline-m" | "inline-l" | "inline-xl";

export const inlineAvatarSizes: readonly AvatarSizeName[] = ["inline-s", "inline-m", "inline-l"];

/**
 * The inline names are not in this list: "inline-s" asks the server for SMALL, while "xs", drawn
 * at the same "12m", asks for SMALL48.
 */
const smallSizes: readonly AvatarSizeName[] = ["xxxs", "xxs", "xs", "s"];
export const isSmallAvatarSize = (size: AvatarSizeName) => smallSizes.includes(size);

export const avatarServerSize = (size: AvatarSizeName): AvatarSize =>
  isSmallAvatarSize(size) ? AvatarSize.SMALL48 : AvatarSize.SMALL;

/** The sizes of the design system's picture. */
export const userPicSizes: Record<AvatarSizeName, UserPicSize> = {
  xxxs: "8m",
  xxs: "10m",
  xs: "12m",
  s: "16m",
  m: "24m",
  l: "24m",
  xl: "28m",
  xxl: "36m",
  xxxl: "36m",
  "inline-s": "12m",
  "inline-m": "16m",
  "inline-l": "20m",
  "inline-xl": "36m",
};
