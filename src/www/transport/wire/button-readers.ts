/*
 * Turns the buttons of bot messages into the client's own button records, from three sources:
 * action buttons, suggest holders and the JSON of a custom payload. Action and suggest buttons
 * share readButton, which reads their directives through readDirective. Schemas filter the action
 * buttons and the payload's buttons, while suggest buttons get defaults for missing fields. The
 * readers of a whole set answer undefined when no button is left, so a caller need not handle
 * empty sets.
 */
import type {
  WireActionButton,
  WireDirective,
  WireSuggestButton,
  WireSuggestButtonsHolder,
} from "#shared/protocol/wire-buttons.ts";
import { isObject } from "#shared/values/values.ts";
import type {
  ActionButton,
  ClientDirective,
  Directive,
  InlineButton,
  SuggestButton,
  SuggestButtons,
} from "#www/chats/model/message-buttons.ts";
import { actionButtonSchema, clientDirectiveValidator, suggestButtonSchema } from "./bot-schemas.ts";
import { parseJsonData } from "./json-data.ts";
import { omitAbsent } from "./omit-absent.ts";

/**
 * Does not throw on a bad payload: the directive becomes an invalid_client_action that carries the
 * name, so the button and its other directives survive.
 */
function readDirective({ Type: type = "", Name = "", Payload = "" }: WireDirective): Directive {
  // A server action keeps its payload as the raw string; it is neither parsed nor checked here.
  if (type === "server_action") return { type, name: Name, payload: Payload };
  const invalid = { type: "invalid_client_action", name: "error" } as const;
  try {
    const directive = { type, name: Name, payload: parseJsonData(Payload) };
    // With Name "open_uri", the payload {"uri":"x"} passes, while {} parses but matches no shape
    // and gives UnsupportedDirective. Text that fails to parse ends in the catch below as
    // InvalidDirectivePayload.
    return clientDirectiveValidator.validate(directive)
      ? (directive as ClientDirective)
      : { ...invalid, payload: { UnsupportedDirective: { Name } } };
  } catch {
    return { ...invalid, payload: { InvalidDirectivePayload: { Name } } };
  }
}

const readButton = ({ Id = "", Title = "", Icon, Directives = [] }: WireActionButton): ActionButton => ({
  id: Id,
  title: Title,
  icon: { type: Icon?.Type ?? 0, value: Icon?.Value ?? 0 },
  directives: Directives.map(readDirective),
  state: "idle",
});

export const deserializeSuggestButtons = (buttons: readonly WireSuggestButton[] = []): SuggestButton[] =>
  buttons.map(readButton);

export function deserializeActionButtons(
  buttons: readonly WireActionButton[] | undefined,
): { actionButtons: ActionButton[] } | undefined {
  // One malformed button is dropped alone and the rest keep their order.
  const valid = buttons?.filter(button => actionButtonSchema.validate(button)) ?? [];
  return valid.length > 0 ? { actionButtons: valid.map(readButton) } : undefined;
}

export function deserializeSuggestsHolder(
  holder: WireSuggestButtonsHolder | undefined,
): { suggests: SuggestButtons } | undefined {
  // SuggestButtons takes precedence: when it is present but empty the answer is undefined, and
  // LayoutSuggestButtons is not consulted.
  if (holder?.SuggestButtons) {
    const { Buttons, Persist } = holder.SuggestButtons;
    const buttons = deserializeSuggestButtons(Buttons);
    if (buttons.length === 0) return undefined;
    return { suggests: { type: "SuggestButtons", isPersistent: Boolean(Persist), buttons } };
  }
  if (!holder?.LayoutSuggestButtons) return undefined;
  const { ButtonRows = [], Persist } = holder.LayoutSuggestButtons;
  // Rows left without buttons are removed, so [[A], [], [B, C]] becomes two rows.
  const rows = ButtonRows.map(({ Buttons }) => deserializeSuggestButtons(Buttons)).filter(row => row.length > 0);
  if (rows.length === 0) return undefined;
  return { suggests: { type: "LayoutSuggestButtons", isPersistent: Boolean(Persist), buttons: rows } };
}

type SuggestEntry = { title: string; url?: string; text?: string; payload?: { callback_data?: unknown } };

/** Buttons that an older bot puts into its message's custom payload. */
export function deserializeInlineButtons(customPayload: string | undefined): InlineButton[] | undefined {
  if (!customPayload) return undefined;
  const payload = parseJsonData(customPayload);
  // Gives false for a payload that is no object or has no suggest; the array check below turns
  // that into undefined.
  const suggest = isObject(payload) && "suggest" in payload && payload.suggest;
  if (!Array.isArray(suggest)) return undefined;
  const entries: SuggestEntry[] = suggest.filter(entry => suggestButtonSchema.validate(entry));
  // The text falls back to the title when it is empty as well as when it is absent.
  const buttons = entries.map(({ title, url, text, payload }) =>
    omitAbsent<InlineButton>({ title, url, text: text || title, callbackData: payload?.callback_data }),
  );
  return buttons.length > 0 ? buttons : undefined;
}
