/*
 * Tells by which key an object names a chat and builds the wire selector from it; of several keys,
 * chatId goes before alias and alias before inviteHash.
 */
import { omitAbsent } from "#www/transport/wire/omit-absent.ts";

/** The key alone decides, whatever its value. */
export const isChatIdParams = (params: object): params is { chatId: string } => "chatId" in params;
export const isAliasParams = (params: object): params is { alias: string } => "alias" in params;
export const isInviteHashParams = (params: object): params is { inviteHash: string } => "inviteHash" in params;

/** Nothing when the parameters name no chat. */
export function toChatSelector(locator: object): object | undefined {
  // The guards look only at keys, so absent values have to go first: { chatId: undefined, alias:
  // "a" } then selects by alias.
  const params = omitAbsent(locator);
  if (isChatIdParams(params)) return { chat_id: params.chatId };
  if (isAliasParams(params)) return { alias: params.alias };
  return isInviteHashParams(params) ? { invite_hash: params.inviteHash } : undefined;
}
