/*
 * Defines a family of errors for chats that cannot be opened, so that a caller can handle the base
 * class or pick out one cause. The subclasses pass a message, the chat's id and an optional
 * translation key to the base constructor, which also builds the log fields. Data for a way out,
 * such as the join wall or the other accounts, stays on the subclass and is not put into those
 * fields.
 */
import { AppError } from "#shared/errors/loggable-error.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import { isThreadId } from "./chat-id.ts";
import type { UserOrganization, UserRecord } from "./user-record.ts";

/** Names the chat that could not be reached. */
export interface ChatErrorId {
  chatId?: string | undefined;
  threadId?: string | undefined;
  inviteHash?: string | undefined;
  alias?: string | undefined;
  guid?: string | undefined;
}

const noAccessKey = "common.not_access_chat";

export class ChatAccessError extends AppError {
  readonly id: ChatErrorId;
  readonly i18nKey: string | undefined;

  constructor(message: string, id: ChatErrorId, i18nKey?: string, loggerFields?: LogOptions) {
    // The order of the spreads matters: the caller's fields may replace source and level,
    // `additional` is merged instead of replaced, and the mask follows `id` so that it overwrites
    // the real hash.
    super(message, {
      source: "backend",
      level: "info",
      ...loggerFields,
      // The hash opens the chat to whoever reads it.
      additional: { ...loggerFields?.additional, ...id, ...(id.inviteHash && { inviteHash: "masked" }) },
    });
    this.id = id;
    this.i18nKey = i18nKey;
  }

  isThread(): boolean {
    return !!this.id.threadId || (!!this.id.chatId && isThreadId(this.id.chatId));
  }
}

export class ChatAccessDeniedError extends ChatAccessError {
  constructor(id: ChatErrorId) {
    super("Access denied", id, noAccessKey);
  }
}

export class ChatNotActivatedError extends ChatAccessError {
  constructor(chatId: string, loggerFields?: LogOptions) {
    super("Chat was not activated", { chatId }, noAccessKey, loggerFields);
  }
}

export class ChatNotFoundError extends ChatAccessError {
  constructor(id: ChatErrorId, i18nKey?: string) {
    super("Chat was not found", id, i18nKey);
  }
}

/** What the join wall shows of a chat before the user joins it. */
export interface JoinWallInfo {
  chatId: string;
  title: string;
  description?: string | undefined;
  membersCount?: number | undefined;
  avatarId?: string | undefined;
}

export class JoinRequiredError extends ChatAccessError {
  readonly errorInfo: JoinWallInfo;
  readonly inviteHash: string;

  constructor(errorInfo: JoinWallInfo, inviteHash: string) {
    // Just the chat id goes into `id`, and thus into the log fields; the invite hash is kept as a
    // property of the error.
    super("Join required to view chat", { chatId: errorInfo.chatId }, noAccessKey);
    this.errorInfo = errorInfo;
    this.inviteHash = inviteHash;
  }
}

/** Another account of the same person may open the chat. */
export class SwitchAccountAccessError extends ChatAccessError {
  readonly organization: UserOrganization | undefined;
  readonly users: UserRecord[];

  constructor(id: ChatErrorId, organization?: UserOrganization, users: UserRecord[] = []) {
    super("Access denied, switch account", id, "change_account_error.switch_to_another_account.title");
    this.organization = organization;
    this.users = users;
  }
}
