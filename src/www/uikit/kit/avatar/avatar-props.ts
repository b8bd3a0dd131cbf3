/*
 * Defines the props that both avatar renderers accept, and the rule that reduces `online` and
 * `availability` to a single status for the dot.
 */
import type { AriaAttributes, AriaRole, MouseEvent, ReactNode, Ref } from "react";
import type { Availability } from "#www/chats/model/user-record.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import type { AvatarSizeName } from "./avatar-size.ts";

/**
 * A custom `renderImage` has to call `onLoad` and `onError` itself: the legacy avatar hides its
 * letters after the first and removes the picture after the second.
 */
export interface AvatarImageProps {
  className: string;
  loading: "lazy" | "eager";
  src: string;
  onLoad: () => void;
  onError: () => void;
}

export type AvatarProps = Props<{
  id?: string;
  /** Wins over the address made from `id`. */
  url?: string;
  isPublic?: boolean;
  size?: AvatarSizeName;
  monogram?: string;
  backgroundColor?: string;
  textColor?: string;
  online?: boolean;
  availability?: Availability;
  view?: "circle" | "square" | "rounded";
  withOutline?: boolean;
  outlineColor?: string;
  self?: boolean;
  bottomRightAddon?: ReactNode;
  renderOverlay?: () => ReactNode;
  renderImage?: (props: AvatarImageProps, ref: Ref<HTMLImageElement>) => ReactNode;
  children?: ReactNode;
  className?: ClassMixin;
  testTag?: string;
  onClick?: (event: MouseEvent<HTMLElement>, element: HTMLElement) => void;
  uiLoggerScope?: string;
  ARIALabel?: string;
  ARIAHasPopup?: AriaAttributes["aria-haspopup"];
  ARIADisabled?: boolean;
  ARIARole?: AriaRole;
}>;

/** The status to show as a dot, if any. */
export function resolveAvatarStatus(online?: boolean, availability?: Availability): Availability | undefined {
  // A status other than "default" wins even over `online` being false: (false, "away") gives
  // "away". "default" alone is not enough: (true, "default") gives "default", (false, "default")
  // gives undefined.
  if (availability && availability !== "default") return availability;
  return online ? "default" : undefined;
}
