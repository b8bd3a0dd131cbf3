/*
 * Shows an error that has no page of its own, with its message, a reload button and, if a handler
 * is given, a feedback button. Title and reload text come from errorPageText, so they can be read
 * even before a catalogue is loaded.
 */
import { BaseAppError } from "#shared/errors/base-app-error.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { isDebugMode } from "#www/foundations/page/environment.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ErrorPageFrame } from "./error-page-frame.tsx";
import { errorPageText } from "./error-page-texts.ts";

interface GenericErrorPageProps {
  error: Error;
  label?: string | undefined;
  onReload: () => void;
  onFeedbackClick?: (() => void) | undefined;
}

/**
 * The stack comes first, or an empty line if there is none. Additional logger fields follow as
 * indented JSON, but only for a BaseAppError that has them; the page shows this in debug mode
 * alone.
 */
function getDetails(error: Error): string {
  const additional = error instanceof BaseAppError ? error.loggerFields?.additional : undefined;
  const lines = [error.stack ?? ""];
  if (additional) lines.push("Additional:", JSON.stringify(additional, null, 4));
  return lines.join("\n");
}

export function GenericErrorPage({ error, label, onReload, onFeedbackClick }: GenericErrorPageProps) {
  const description = (
    <>
      {label && <p>{label}</p>}
      <p>{error.message}</p>
      {isDebugMode() && <pre className={appBlock("error-page")("details")}>{getDetails(error)}</pre>}
    </>
  );
  return (
    <ErrorPageFrame title={errorPageText("error.title")} description={description}>
      <Button primary text={errorPageText("error.button")} onClick={onReload} uiLoggerScope="btn_reload" />
      {onFeedbackClick && <Button text={i18n("error.send")} onClick={onFeedbackClick} uiLoggerScope="btn_feedback" />}
    </ErrorPageFrame>
  );
}
