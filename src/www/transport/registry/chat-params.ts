/** Names a chat in one of three ways. */
export type ChatLocatorParams =
  | { chatId: string; alias?: never; inviteHash?: string | undefined }
  | { alias: string; chatId?: never; inviteHash?: never }
  | { inviteHash: string; chatId?: never; alias?: never };

/** The key alone decides, whatever its value. */
export const isChatIdParams = (params: object): params is { chatId: string } => "chatId" in params;
export const isAliasParams = (params: object): params is { alias: string } => "alias" in params;
export const isInviteHashParams = (params: object): params is { inviteHash: string } => "inviteHash" in params;

export function toChatSelector(params: object): object | undefined {
  if (isChatIdParams(params)) return { chat_id: params.chatId };
  if (isAliasParams(params)) return { alias: params.alias };
  return isInviteHashParams(params) ? { invite_hash: params.inviteHash } : undefined;
}
