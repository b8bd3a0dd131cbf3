import type { AvatarSize } from "./kit/avatar/avatar-size.ts";

/** What the kit needs from modules above it; filled before the first render. */
export const uikitPorts = {
  getAvatarUrl: (_avatarId: string, _size: AvatarSize, _isPublic: boolean): string | undefined => undefined,
};
