export type ClientDirective =
  | {
      type: "client_action";
      name: "send_message";
      payload: { text: string; callback_data?: Record<string, unknown> | undefined };
    }
  | {
      type: "client_action";
      name: "set_elements_state";
      payload: { ids: string[]; state: "disabled" | "loading"; timeout_seconds: number };
    }
  | { type: "client_action"; name: "send_bot_request"; payload: unknown }
  | { type: "client_action"; name: "open_uri"; payload: { uri: string } };

/** `payload` goes back to the bot as it came. */
export interface ServerDirective {
  type: "server_action";
  name: string;
  payload: string;
}

/** What the client tells a bot about a directive that it could not carry out. */
export type DirectiveError =
  | { UnsupportedDirective: { Name: string } }
  | { InvalidDirectivePayload: { Name: string } }
  | { ClientError: { Message: string } };

export interface InvalidDirective {
  type: "invalid_client_action";
  name: "error";
  payload: DirectiveError;
}

export type Directive = ClientDirective | ServerDirective | InvalidDirective;

export interface ActionButton {
  id: string;
  title: string;
  icon: { type: number; value: number };
  directives: Directive[];
  state: "idle";
}

export type SuggestButton = ActionButton;

export type SuggestButtons =
  | { type: "SuggestButtons"; isPersistent: boolean; buttons: SuggestButton[] }
  | { type: "LayoutSuggestButtons"; isPersistent: boolean; buttons: SuggestButton[][] };

/** A button under a bot's message. */
export interface InlineButton {
  title: string;
  url?: string | undefined;
  text: string;
  callbackData?: unknown;
}

/** What a bot wants the user to type next. */
export interface CustomInput {
  placeholder?: string | undefined;
  format?: "hidden" | "phone" | "date" | undefined;
}
