/*
 * Reads plain and ephemeral messages with their forwards. deserializePlainMessage picks the
 * payload and lets readPlainFields fill what outer and forwarded messages share; that calls
 * readForwards, which calls readPlainFields again for each forwarded message. The recursion goes
 * deeper than one level only with nested forwards on, because otherwise the inner forwards are
 * withheld.
 */
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import type { ServerMessage, WireForwardedMessage } from "#shared/protocol/server-message.ts";
import type { CustomInput } from "#www/chats/model/message-buttons.ts";
import { type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";
import {
  deserializeActionButtons,
  deserializeInlineButtons,
  deserializeSuggestButtons,
  deserializeSuggestsHolder,
} from "./button-readers.ts";
import { deserializeContent } from "./content-reader.ts";
import { readMessageBase } from "./message-base.ts";
import { addPresent } from "./omit-absent.ts";
import { deserializeReactions, deserializeUserRead } from "./reaction-readers.ts";
import { deserializePartialUsers } from "./user-readers.ts";

/** What a message and a forwarded message have in common on the wire. */
type Envelope = Pick<ServerMessage, "ServerMessageInfo" | "ForwardedMessages" | "MentionedUsers">;

/** A forwarded message carries its own forwards only where nesting is on. */
const readForwarded = (list: readonly WireForwardedMessage[], nested: boolean): MessageRecord[] =>
  list.map(({ Payload = {}, ServerMessageInfo, MentionedUsers, ForwardedMessages }) =>
    readPlainFields(
      Payload,
      { ServerMessageInfo, MentionedUsers, ForwardedMessages: nested ? ForwardedMessages : undefined },
      nested,
    ),
  );

function readForwards(
  plain: WirePlainMessage,
  list: readonly WireForwardedMessage[] | undefined,
  nested: boolean,
): Pick<MessageRecord, "forwarded" | "quoteFragment"> {
  // With no forwards there is nothing to quote, so any styles are ignored.
  if (!list?.length) return {};
  const forwarded = readForwarded(list, nested);
  const styles = plain.ForwardedMessageStyles ?? [];
  // The same test as on the writing side: one forwarded message whose chat is the message's own.
  const isReply = list.length === 1 && list[0]?.Payload?.ChatId === plain.ChatId;
  // The first style belongs to the outer message here; the quote is undefined if there is none,
  // and the field is then left out.
  if (!nested || isReply) return { forwarded, quoteFragment: styles[0]?.Quote };
  forwarded.forEach((message, index) => {
    const quote = styles[index]?.Quote;
    // A quote that the forwarded message already got from its own reply is kept; the outer style
    // only fills a gap.
    if (quote !== undefined) message.quoteFragment ??= quote;
  });
  return { forwarded };
}

/**
 * Without an input the field stays absent; the format is taken over unchecked against the client's
 * type.
 */
const readCustomInput = (input: WirePlainMessage["CustomInput"]): CustomInput | undefined =>
  input && { placeholder: input.Placeholder, format: input.Format as CustomInput["format"] };

function readPlainFields(plain: WirePlainMessage, envelope: Envelope, nested: boolean): MessageRecord {
  const { ServerMessageInfo: info, MentionedUsers } = envelope;
  // Without a payload id the timestamp serves as one, so 1000 gives "1000" and no info at all
  // gives "0".
  const messageId = plain.PayloadId ?? `${info?.Timestamp ?? 0}`;
  const message = readMessageBase({ type: MessageType.PLAIN, chatId: plain.ChatId ?? "", messageId }, info);
  const { forwarded, quoteFragment } = readForwards(plain, envelope.ForwardedMessages, nested);
  // Views of 0 or none become 1, while a forward count of 0 stays 0.
  return addPresent(message, {
    data: deserializeContent(plain),
    forwarded,
    quoteFragment,
    mentions: MentionedUsers && deserializePartialUsers(MentionedUsers),
    urlPreviewDisabled: plain.UrlPreviewDisabled,
    important: plain.IsImportant,
    views: info?.Views || 1,
    forwardCount: info?.ForwardCount,
  });
}

/** `plain` is the ephemeral message where the envelope carries one. */
export function deserializePlainMessage(
  message: ServerMessage,
  isEphemeral = false,
  enableNestedForwards = false,
): MessageRecord {
  const { ClientMessage = {}, RecentUserReads } = message;
  // If the chosen payload is missing, an empty one is read, so the result is a message without
  // content rather than an error.
  const plain = (isEphemeral ? ClientMessage.Ephemeral : ClientMessage.Plain) ?? {};
  const persistent = ClientMessage.PersistentInlineButtons;
  // Buttons, reactions and read counts are added here and not in readPlainFields, so forwarded
  // messages do not get them. isEphemeral is true or absent, never false.
  return addPresent(readPlainFields(plain, message, enableNestedForwards), {
    isEphemeral: isEphemeral || undefined,
    persistentInlineButtons: persistent && deserializeSuggestButtons(persistent),
    inlineButtons: deserializeInlineButtons(plain.CustomPayload),
    customInput: readCustomInput(plain.CustomInput),
    suggestButtonsHolder: deserializeSuggestsHolder(plain.SuggestButtonsHolder),
    actionButtonsHolder: deserializeActionButtons(plain.ActionButtonsHolder?.ActionButtons),
    reactions: deserializeReactions(message),
    myReaction: message.MyReaction,
    readsCount: message.ReadsCount,
    readsVersion: message.ReadsVersion,
    showReadsCount: message.ShowReadsCount,
    seenByPartnerMcs: message.SeenByPartnerMcs,
    recentUserReads: RecentUserReads?.map(deserializeUserRead),
  });
}

/**
 * Nested forwards stay off here, so forwards within forwards are dropped.
 */
export const deserializeEphemeralMessage = (message: ServerMessage): MessageRecord =>
  deserializePlainMessage(message, true);
