/*
 * Presets DesignButton for headers and swaps arrow for cross; view, size and icon follow the
 * spread, so a caller cannot override them.
 */
import { ArrowLeftIcon, CloseIcon } from "#www/uikit/design/icons/icon-family.ts";
import { DesignButton, type DesignButtonProps } from "./design-button.tsx";

/** The close or back control of a header. */
export const ButtonClose = ({
  back,
  testId = "pav-button-close",
  ...rest
}: DesignButtonProps & { back?: boolean | undefined }) => (
  <DesignButton
    {...rest}
    view="neutral-transparent"
    size="sm"
    icon={back ? <ArrowLeftIcon /> : <CloseIcon />}
    testId={testId}
  />
);
ButtonClose.displayName = "ButtonClose";
