import type { ComponentType } from "react";
import type { ThreadView } from "#www/chats/ports.ts";
import type { ChatRouteProps } from "./routing/chat-route-props.ts";

/**
 * Screens that lie above the shell, with what it hands to them. The entry page registers those that exist;
 * whatever leads to a screen asks `isScreenBuilt` first, so nothing is drawn that leads nowhere.
 */
export interface ScreenProps {
  sidebar: object;
  home: object;
  /** Resolves a route's chat and shows it. */
  chatRoute: ChatRouteProps;
  threads: object;
  /** One thread, beside its chat. */
  thread: ThreadView;
  scheduledMessages: { chatId: string };
  stickerPack: { packId: string };
  settings: object;
  meeting: object;
  meetingLayer: object;
  /** Finds messages of a chat or thread. */
  quickAccessPanel: { chatId: string };
  createChat: { source?: string | undefined };
  chatInfo: { chatId: string };
  userInfo: { userId: string; chatId?: string | undefined };
  importantMessages: { chatId: string };
  chatMenu: { chatId: string; scope: string };
  userStatusButton: object;
  /** Pictures and videos as large as the window. */
  lightbox: object;
}

export type ScreenName = keyof ScreenProps;
export type ScreenLoader<Name extends ScreenName> = () => Promise<ComponentType<ScreenProps[Name]>>;
export type ScreenTable = { [Name in ScreenName]?: ScreenLoader<Name> };

let builtScreens: ScreenTable = {};

export function registerScreens(table: ScreenTable): void {
  builtScreens = { ...builtScreens, ...table };
}

export const isScreenBuilt = (name: ScreenName): boolean => builtScreens[name] !== undefined;

export function getScreenLoader<Name extends ScreenName>(name: Name): ScreenLoader<Name> {
  const loader = builtScreens[name];
  if (!loader) throw new Error(`Screen "${name}" is not built`);
  return loader as ScreenLoader<Name>;
}
