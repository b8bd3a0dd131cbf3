/*
 * Looks up translated chat titles and member counts, with separate plurals for channels.
 */
import { i18n } from "#shared/i18n/i18n.ts";

export const savedMessagesTitle = (): string => i18n("common.saved_messages");

export const membersCountText = (isChannel: boolean, count: number): string =>
  i18n(isChannel ? "channel.plural_subscribers" : "chat.plural_members", null, count);
