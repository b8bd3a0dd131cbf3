/*
 * Keeps two flags with separate lifetimes: `visible` drives the veil's class at once, while the
 * spinner's own state turns on after the delay and off only when a transition ends on a hidden
 * veil. The timer effect does the first switch and the transition handler the second.
 */
import { useEffect, useState } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";
import { Spinner, type SpinnerSize } from "./spinner.tsx";
import "./loader.css";

const block = uiBlock("loader");

export type LoaderProps = Props<{
  visible?: boolean;
  /** Milliseconds before the spinner shows; short waits stay quiet. */
  appearanceDelay?: number;
  size?: SpinnerSize;
  solid?: boolean;
  relative?: boolean;
  fullHeight?: boolean;
  transparent?: boolean;
  conversation?: boolean;
  clickThrough?: boolean;
  className?: ClassMixin;
  ARIALabel?: string;
}>;

/** A veil with a spinner. The spinner stays until the veil has faded out. */
export function Loader({ visible = false, appearanceDelay = 0, size, className, ARIALabel, ...look }: LoaderProps) {
  // With no delay the spinner is there from the first render. With a delay of 300 it starts as
  // false and waits for the timer below.
  const [isSpinning, setIsSpinning] = useState(visible && !appearanceDelay);
  useEffect(() => {
    if (!visible) return;
    const timer = setTimeout(() => setIsSpinning(true), appearanceDelay);
    // Hiding the loader cancels a pending timer, so a wait of 100 ms under a delay of 300 never
    // shows the spinner.
    return () => clearTimeout(timer);
  }, [visible, appearanceDelay]);

  const { solid, relative, fullHeight, transparent, conversation, clickThrough } = look;
  return (
    <span
      className={block({ visible, solid, relative, fullHeight, transparent, conversation, clickThrough }).mix(
        className,
      )}
      onTransitionEnd={() => {
        // The fade in ends with a transition too, and without this check it would switch the
        // spinner off.
        if (!visible) setIsSpinning(false);
      }}
    >
      <Spinner visible={isSpinning} size={size} ARIALabel={ARIALabel} />
    </span>
  );
}
