export type AvatarSizeName =
  "xxxs" | "xxs" | "xs" | "s" | "m" | "l" | "xl" | "xxl" | "xxxl" | "inline-s" | "inline-m" | "inline-l" | "inline-xl";

export const inlineAvatarSizes: readonly AvatarSizeName[] = ["inline-s", "inline-m", "inline-l"];

const smallSizes: readonly AvatarSizeName[] = ["xxxs", "xxs", "xs", "s"];
export const isSmallAvatarSize = (size: AvatarSizeName) => smallSizes.includes(size);

/** Picture sizes of the avatar store. */
export const AvatarSize = {
  SMALLEST: "smallest",
  SMALL48: "small-48",
  SMALL: "small",
  MIDDLE: "middle",
  MIDDLE450: "middle-450",
  MIDDLE400: "middle-400",
  MIDDLE800: "middle-800",
  MIDDLE2048: "middle-2048",
  MIDDLE4096: "middle-4096",
  ORIGINAL: "orig",
} as const;
export type AvatarSize = (typeof AvatarSize)[keyof typeof AvatarSize];

export const avatarServerSize = (size: AvatarSizeName): AvatarSize =>
  isSmallAvatarSize(size) ? AvatarSize.SMALL48 : AvatarSize.SMALL;

const storageSizes: Partial<Record<AvatarSize, string>> = {
  [AvatarSize.SMALLEST]: "mini",
  [AvatarSize.SMALL48]: "zelvas-50",
  [AvatarSize.SMALL]: "zelvas-150",
};

/** The size's name in the operator's avatar storage. */
export const toServerAvatarSize = (size: AvatarSize): string => storageSizes[size] ?? "zelvas-300";
