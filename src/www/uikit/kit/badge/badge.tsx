/*
 * Draws badges: a plain one, one with a number and one with the mention icon. The latter two go
 * through Badge, so looks, ARIA attributes and test tags are handled in one place.
 */
import type { ReactNode } from "react";
import { abbreviateNumber } from "#shared/text/abbreviate-number.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { ariaAttributes } from "#www/uikit/kit/aria-props.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { mediaMaxTablet } from "#www/uikit/kit/layout/layout-blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import "./badge.css";

const block = uiBlock("badge");

export type BadgeProps = Props<{
  primary?: boolean;
  size?: "s" | "m";
  isOverlay?: boolean;
  hasMentions?: boolean;
  displayInSingleColumnOnly?: boolean;
  ARIALabel?: string;
  ARIAHidden?: boolean;
  nodeId?: string;
  dataTestTag?: string;
  children?: ReactNode;
}>;

export function Badge({ primary = true, size = "m", isOverlay, hasMentions, ...props }: BadgeProps) {
  const className = block({ primary, size, overlay: isOverlay, "has-mentions": hasMentions });
  // A labelled badge gets the role "img", so that it is announced by its label as one item instead
  // of by its content. Without a label it gets no role.
  return (
    <div
      className={className.mix(props.displayInSingleColumnOnly && mediaMaxTablet)}
      {...ariaAttributes({
        ARIARole: props.ARIALabel ? "img" : undefined,
        ARIALabel: props.ARIALabel,
        ARIAHidden: props.ARIAHidden,
      })}
      id={props.nodeId}
      data-test-tag={props.dataTestTag}
    >
      {props.children}
    </div>
  );
}

/**
 * A count of 0 or undefined draws nothing, so callers can pass the count without checking it.
 */
export const CounterBadge = ({ count, ...props }: BadgeProps & Props<{ count?: number }>) =>
  count ? <Badge {...props}>{abbreviateNumber(count)}</Badge> : null;

/**
 * `hasMentions` follows the spread and cannot be switched off by a caller, and the icon replaces
 * any children passed in. A test tag "x" gives the icon "x-icon-mention".
 */
export const MentionBadge = (props: BadgeProps) => (
  <Badge {...props} hasMentions>
    <SpriteIcon
      id="mention-outline"
      size="xs"
      color="static-light"
      testTag={props.dataTestTag && `${props.dataTestTag}-icon-mention`}
    />
  </Badge>
);
