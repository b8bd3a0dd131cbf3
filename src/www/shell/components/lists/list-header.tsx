/*
 * Renders the heading of a list section with either a spinner or an action button after it, and
 * offers a matching height calculation. That calculation works without the DOM, so its gaps and
 * line heights must be kept in step with the stylesheet.
 */
import type { ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { type TypographyTable, typographyLineHeight } from "#www/uikit/services/typography/typography-table.ts";
import "./list-header.css";

const block = uiBlock("list-header");

export interface ListHeaderProps {
  text: ReactNode;
  size?: "default" | "large" | undefined;
  isFirst?: boolean | undefined;
  borderless?: boolean | undefined;
  /**
   * While true, the spinner takes the place of the button, so the action cannot be started again
   * meanwhile.
   */
  fetching?: boolean | undefined;
  /**
   * The button needs both this text and onClick; with one of them missing it is not drawn.
   */
  buttonText?: string | undefined;
  /**
   * Takes the handler from the Pressable and also disables the native button inside it.
   */
  buttonDisabled?: boolean | undefined;
  onClick?: (() => void) | undefined;
  tabIndex?: number | undefined;
  uiLoggerScope?: string | undefined;
  testTag?: string | undefined;
}

/** Title of a section of a list, with one action. */
export function ListHeader(props: ListHeaderProps) {
  const { text, size = "default", isFirst, borderless, fetching, buttonText, buttonDisabled, onClick } = props;
  return (
    <div className={block({ borderless, first: isFirst })} data-test-tag={props.testTag}>
      <h2 className={block("text", { size })}>{text}</h2>
      {fetching && <Spinner visible size="xs" />}
      {!fetching && buttonText && onClick && (
        <Pressable onPress={buttonDisabled ? undefined : onClick} uiLoggerScope={props.uiLoggerScope}>
          <button
            type="button"
            className={block("button", { disabled: buttonDisabled })}
            disabled={buttonDisabled}
            tabIndex={props.tabIndex}
          >
            {buttonText}
          </button>
        </Pressable>
      )}
    </div>
  );
}

const gapAbove = 28;
const gapBelow = 8;

// The first header has no gap above. With a line height of 20, index 0 gives 20 + 0 + 8 = 28 and
// any later index gives 20 + 28 + 8 = 56.
ListHeader.getHeight = (typography: TypographyTable, index: number, size: "default" | "large" = "default"): number =>
  (typographyLineHeight(typography, size === "large" ? "18" : "16") ?? 0) + (index === 0 ? 0 : gapAbove) + gapBelow;
