/*
 * Translates avatar props into the props of the design system's UserPic. It keeps no state: the
 * status, the add-on, the shape and the two image addresses are worked out anew on each call.
 */
import type { CSSProperties } from "react";
import { AvatarSize, getAvatarUrl } from "#www/chats/model/avatar-url.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Status } from "#www/uikit/design/status/status.tsx";
import type { UserPicProps } from "#www/uikit/design/user-pic/user-pic.tsx";
import { type AvatarProps, resolveAvatarStatus } from "./avatar-props.ts";
import { avatarServerSize, userPicSizes } from "./avatar-size.ts";

const block = uiBlock("avatar");
const pavonaBlock = uiBlock("avatar-pav");

const statusColors: Record<Availability, string> = {
  default: "var(--ok)",
  away: "var(--attention)",
  busy: "var(--danger)",
  do_not_disturb: "var(--danger)",
};

/**
 * "busy" and "do_not_disturb" share a colour, so the variant and the slot are what tell them
 * apart.
 */
function makeStatus(status: Availability) {
  const isClosed = status === "do_not_disturb";
  return (
    <Status size="xs" variant={isClosed ? "danger" : "colored"} hasSlot={isClosed} statusColor={statusColors[status]} />
  );
}

/**
 * There is room for one add-on: `bottomRightAddon` wins, and `renderOverlay` is then not called at
 * all.
 */
function makeAddon({ bottomRightAddon, renderOverlay }: AvatarProps, shape: string) {
  if (bottomRightAddon) return <div className={block("bottom-right-addon-container")}>{bottomRightAddon}</div>;
  return renderOverlay && <div className={block("overlay-container", { shape })}>{renderOverlay()}</div>;
}

/** What the design system's picture is told of an avatar. */
export function toUserPicProps(props: AvatarProps, isPressable = false): UserPicProps {
  const { id, size = "m", monogram, backgroundColor, outlineColor, view, isPublic = false } = props;
  const status = resolveAvatarStatus(props.online, props.availability);
  // A given `url` serves as both the low and the high density address. Otherwise the two differ in
  // size: an avatar of size "s" gets SMALL48 here and MIDDLE for high density.
  const lodpiUrl = props.url ?? getAvatarUrl(appConfig, id, { size: avatarServerSize(size), isPublic });
  // The picture is given two shapes only, so "rounded" becomes "square" and a missing view becomes
  // "circle".
  const shape = view === "square" || view === "rounded" ? "square" : "circle";
  // Letters are passed on only together with a background colour; a monogram alone is left out.
  // The indicator is turned on by an outline colour or by being pressable, but its colour variable
  // is set only in the first case.
  return {
    avatarId: id,
    lodpiUrl,
    hidpiUrl: props.url ?? getAvatarUrl(appConfig, id, { size: AvatarSize.MIDDLE, isPublic }),
    monogram: monogram && backgroundColor ? { letters: monogram, color: backgroundColor } : undefined,
    monogramOnError: !!lodpiUrl,
    status: status && makeStatus(status),
    size: userPicSizes[size],
    addonAfter: makeAddon(props, shape),
    testId: props.testTag,
    indicator: !!outlineColor || isPressable,
    style: outlineColor ? ({ "--pav-user-pic-indicator": outlineColor } as CSSProperties) : undefined,
    elevation: false,
    className: `${pavonaBlock({ pressable: isPressable, self: props.self }).mix(props.className)}`,
    shape,
    children: props.children,
  };
}
