/*
 * Carries out the directives behind a pressed button. Client actions run first and in their order,
 * then the server actions are sent, each with the list of directives that could not be understood.
 * Requests are not waited for: they are retried, and a final failure is only logged.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { sendTextWithCallbackData } from "#www/chats/commands/send-content.ts";
import type { ClientDirective, Directive, DirectiveError } from "#www/chats/model/message-buttons.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import type { ElementsPatch } from "./use-element-states.ts";

/** The button that was pressed, as the bot knows it. */
export interface PressedElement {
  ElementId: string;
  PayloadId: string;
  Version: number;
  Timestamp: number;
}

interface PressContext {
  readonly element: PressedElement;
  readonly onElementsState: (patch: ElementsPatch) => void;
}

/**
 * Takes a function and not a promise, since each new try has to send the request again.
 */
const tellBackend = (sourceMethod: string, request: () => Promise<void>) =>
  void retry(request).catch(error => logAppError(error, { source: "backend", sourceMethod }));

/**
 * A name that matches none of the branches does nothing and is not reported as an error.
 */
const runClientAction =
  (chatId: string, { name, payload }: ClientDirective, { element, onElementsState }: PressContext): AppThunk =>
  dispatch => {
    if (name === "send_message") dispatch(sendTextWithCallbackData(chatId, payload.text, payload.callback_data));
    else if (name === "open_uri") openLink(payload.uri);
    else if (name === "set_elements_state") onElementsState(payload);
    else if (name === "send_bot_request") {
      tellBackend("processClientAction:sendBotRequest", () => messengerApi.sendBotRequest(chatId, payload, element));
    }
  };

/** Does what a bot has put behind a button, and tells it what this client does not understand. */
export const runDirectives =
  (chatId: string, directives: readonly Directive[], context: PressContext): AppThunk =>
  dispatch => {
    const { element } = context;
    // Gathered before anything is sent, because every server action carries the whole list.
    const errors: DirectiveError[] = directives.flatMap(each =>
      each.type === "invalid_client_action" ? [each.payload] : [],
    );
    const serverActions = directives.filter(each => each.type === "server_action");
    for (const directive of directives) {
      if (directive.type === "client_action") dispatch(runClientAction(chatId, directive, context));
    }
    for (const { name, payload } of serverActions) {
      tellBackend("processDirectives:serverAction", () =>
        messengerApi.sendServerAction(chatId, name, payload, element, errors),
      );
    }
    // With a server action the errors have already gone along. One invalid directive beside one
    // server action makes a single request and no toast; the same directive alone shows the toast
    // and sends a notice of its own.
    if (errors.length === 0 || serverActions.length > 0) return;
    toastService.show(i18n("error.default"));
    tellBackend("processDirectives:sendBotRequestErrorsNotify", () =>
      messengerApi.sendBotRequestErrorsNotify(chatId, errors, element),
    );
  };
