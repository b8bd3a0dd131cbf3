/*
 * Draws one entry of a message list from the store. messageRowState gathers what the entry needs
 * into one flat object, and a shallow comparison of its fields decides whether a store change
 * leads to a new render. The dividers stand outside the error boundary, so a body that fails to
 * draw leaves them in place.
 */
import { memo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { MessageErrorBoundary } from "#www/message-view/frame/message-error-boundary.tsx";
import { MessageSystem } from "#www/message-view/frame/message-system.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { type MessageRowProps, messageRowState } from "./message-row-state.ts";
import { PlainMessage, type PlainMessageExtras } from "./plain-message.tsx";
import { SystemMessageText } from "./system-message-text.tsx";
import { UnreadDivider } from "./unread-divider.tsx";

const reportError = (error: Error) => logAppError(error, { source: "message-row" });

/** A message that cannot be drawn leaves no hole. */
const BrokenMessage = () => <MessageSystem>{i18n("chat.message_with_unknown_type")}</MessageSystem>;

/** One message of a list, with the day or the line of new messages that stands before it. */
export const MessageRow = memo(function MessageRow(row: MessageRowProps & PlainMessageExtras) {
  // The selector reads row, so it has to be made anew when the props change.
  const state = useShallowSelector(current => messageRowState(current, row), [row]);
  // Also narrows the type: past this point the state has all its fields. Returning here drops the
  // dividers along with the message.
  if (!state.message || state.message.deleted) return null;
  return (
    <>
      {state.day && <MessageSystem dateDividerLeftPosition>{state.day}</MessageSystem>}
      {row.newMessages !== undefined && <UnreadDivider count={row.newMessages} />}
      <MessageErrorBoundary onError={reportError} ErrorComponent={BrokenMessage}>
        {state.isSystem ? (
          <MessageSystem>
            <SystemMessageText message={state.message} />
          </MessageSystem>
        ) : (
          <PlainMessage row={row} state={state} />
        )}
      </MessageErrorBoundary>
    </>
  );
});
