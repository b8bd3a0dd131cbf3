/*
 * Draws an availability as an empty span, whose class modifier tells the style sheet which state
 * to show.
 */
import type { Availability } from "#www/chats/model/user-record.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import "./user-status-dot.css";

const block = uiBlock("user-status-dot");

/**
 * The record type demands an entry for each availability, so a new one does not compile until it
 * is mapped here.
 */
const statusModifiers: Record<Availability, string> = {
  default: "online",
  away: "away",
  busy: "busy",
  do_not_disturb: "do-not-disturb",
};

export type UserStatusDotProps = { status: Availability } & Props<{
  size?: number;
  withBorder?: boolean;
  className?: ClassMixin;
}>;

/**
 * A size of 0 counts as no size; the minimums keep a flex row from squeezing the dot.
 */
export const UserStatusDot = ({ status, size, withBorder, className }: UserStatusDotProps) => (
  <span
    className={block({ status: statusModifiers[status], "with-border": withBorder }).mix(className)}
    style={size ? { width: size, height: size, minWidth: size, minHeight: size } : undefined}
  />
);
