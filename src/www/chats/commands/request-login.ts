import { CommonChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";

/** What the sign-in is for, and what to open after it. */
export interface LoginParams {
  source?: string;
  inviteHash?: string | undefined;
  chatId?: string | undefined;
  guid?: string | undefined;
  autoJoin?: boolean;
  /** To restore after the sign-in. */
  cgiParams?: Record<string, string | undefined>;
  /** The account to begin with. */
  login?: string;
}

export const requestLogin = (params: LoginParams = {}): void =>
  appEmitter.emit("ipc", { type: CommonChannel.LOGIN, data: params });

export const requestLogout = (): void => appEmitter.emit("ipc", { type: CommonChannel.LOGOUT });
