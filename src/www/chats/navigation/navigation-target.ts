import type { NavigationStep } from "#www/foundations/telemetry/chat-open-timer.ts";

/** What a link or a click asks to open; one of the first six fields counts. */
export interface NavigationTarget {
  guid?: string | undefined;
  inviteHash?: string | undefined;
  alias?: string | undefined;
  nickname?: string | undefined;
  chatId?: string | undefined;
  chatList?: true | undefined;
  /** Text to put into the composer. */
  pasteText?: string | undefined;
  /** Replaces what the composer holds. */
  pasteForce?: boolean | undefined;
  /** Takes the place of the current location. */
  redirect?: boolean | undefined;
  logParams?: NavigationLogParams | undefined;
}

export interface NavigationLogParams extends NavigationStep {
  [name: string]: unknown;
}

const locators = ["guid", "inviteHash", "alias", "nickname", "chatId"] as const;
type Locator = (typeof locators)[number];

export type TargetHandlers<Result> = Record<Locator, (value: string) => Result> & { unknown: () => Result };

export const matchChatTarget =
  <Result>(handlers: TargetHandlers<Result>) =>
  (target: NavigationTarget): Result => {
    for (const locator of locators) {
      const value = target[locator];
      if (value !== undefined) {
        return handlers[locator](value);
      }
    }
    return handlers.unknown();
  };

export const isChatListTarget = (target: NavigationTarget): boolean => target.chatList !== undefined;
