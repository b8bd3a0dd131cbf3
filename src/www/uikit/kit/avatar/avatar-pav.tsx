/*
 * Draws an avatar through the design system's UserPic in one of two forms. Without an `id` or
 * loggable click props it is a picture hidden from assistive technology; otherwise the same
 * picture gets a role, ARIA attributes and a tab index inside Pressable.
 */
import { memo, useRef } from "react";
import { UserPic } from "#www/uikit/design/user-pic/user-pic.tsx";
import { isLoggableClickProps, Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import type { AvatarProps } from "./avatar-props.ts";
import { toUserPicProps } from "./to-user-pic-props.tsx";

/** The avatar as the design system draws it. */
export const AvatarPav = memo(function Avatar(props: AvatarProps) {
  const element = useRef<HTMLDivElement>(null);
  const tabIndex = useGetTabIndex()(1);
  // Both hooks run above this return, so their order holds when an avatar switches form.
  if (!props.id || !isLoggableClickProps(props)) return <UserPic {...toUserPicProps(props)} aria-hidden="true" />;
  return (
    <Pressable
      uiLoggerScope={props.uiLoggerScope}
      onPress={event => {
        // A press is dropped while the ref is empty, because `onClick` is promised an element.
        if (element.current) props.onClick?.(event, element.current);
      }}
    >
      <UserPic
        {...toUserPicProps(props, true)}
        ref={element}
        role={props.ARIARole ?? "button"}
        aria-label={props.ARIALabel}
        aria-haspopup={props.ARIAHasPopup}
        aria-disabled={props.ARIADisabled}
        tabIndex={tabIndex}
      />
    </Pressable>
  );
});
