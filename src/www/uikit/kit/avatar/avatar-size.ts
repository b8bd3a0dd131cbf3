import { AvatarSize } from "#www/chats/model/avatar-url.ts";

export type AvatarSizeName =
  "xxxs" | "xxs" | "xs" | "s" | "m" | "l" | "xl" | "xxl" | "xxxl" | "inline-s" | "inline-m" | "inline-l" | "inline-xl";

export const inlineAvatarSizes: readonly AvatarSizeName[] = ["inline-s", "inline-m", "inline-l"];

const smallSizes: readonly AvatarSizeName[] = ["xxxs", "xxs", "xs", "s"];
export const isSmallAvatarSize = (size: AvatarSizeName) => smallSizes.includes(size);

export const avatarServerSize = (size: AvatarSizeName): AvatarSize =>
  isSmallAvatarSize(size) ? AvatarSize.SMALL48 : AvatarSize.SMALL;
