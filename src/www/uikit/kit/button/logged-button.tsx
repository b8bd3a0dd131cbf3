/*
 * Wraps two buttons of the design system so that their presses pass through the UI logger.
 * `uiLoggerScope` is consumed here and does not reach the wrapped button.
 */
import type { PressEvent } from "react-aria/usePress";
import { hitClick, useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { ButtonClose } from "#www/uikit/design/button/button-close.tsx";
import { DesignButton, type DesignButtonProps } from "#www/uikit/design/button/design-button.tsx";

type Logged<P> = P & { uiLoggerScope?: string | undefined };

/** The design system's button, whose presses are reported. */
export function LoggedButton({ uiLoggerScope, onPress, ...rest }: Logged<DesignButtonProps>) {
  const { hit, createProxyHandler } = useUiLogger(uiLoggerScope);
  // A link with a scope and no `onPress` reports its click through `onClick`, where the report
  // takes the place of the caller's handler. In the other cases the caller's `onClick` is kept.
  const followsLink = rest.href !== undefined && !onPress && uiLoggerScope !== undefined;
  return (
    <DesignButton
      {...rest}
      onPress={createProxyHandler<PressEvent>(onPress, hitClick)}
      onClick={followsLink ? () => hit("click") : rest.onClick}
    />
  );
}

export function LoggedButtonClose({ uiLoggerScope, onPress, ...rest }: Logged<Parameters<typeof ButtonClose>[0]>) {
  const { createProxyHandler } = useUiLogger(uiLoggerScope);
  return <ButtonClose {...rest} onPress={createProxyHandler<PressEvent>(onPress, hitClick)} />;
}
