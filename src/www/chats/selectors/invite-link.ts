import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";

/** The link with which others come into the chat; the name that its owners gave it reads best. */
export function getChatInviteLink(chat: ChatRecord | undefined): string {
  if (chat?.alias) {
    return appConfig.get("joinAliasUrl", { alias: chat.alias });
  }
  const hash = chat?.invite_hash;
  return hash ? appConfig.get("joinUrl", { encodedInviteHash: encodeURIComponent(hash) }) : "";
}
