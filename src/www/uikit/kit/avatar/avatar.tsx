/*
 * Picks the renderer: `forcePavona` or the static flag selects AvatarPav, anything else
 * LegacyAvatar, and `forcePavona` itself is not passed on to either.
 */
import { memo } from "react";
import { isPavonaAvatarEnabled } from "#www/foundations/flags/static-flags.ts";
import { AvatarPav } from "./avatar-pav.tsx";
import type { AvatarProps } from "./avatar-props.ts";
import { LegacyAvatar } from "./legacy-avatar.tsx";

/** The picture of a user or chat, or its letters. */
export const Avatar = memo(function Avatar({
  forcePavona,
  ...props
}: AvatarProps & { forcePavona?: boolean | undefined }) {
  return forcePavona || isPavonaAvatarEnabled() ? <AvatarPav {...props} /> : <LegacyAvatar {...props} />;
});
