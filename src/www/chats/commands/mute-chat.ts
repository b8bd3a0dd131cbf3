/*
 * Mutes or unmutes a chat by rewriting the "chat_mutings" bucket; unmuting removes the chat's
 * entry and keeps the others.
 */
import type { AppThunk } from "#www/state/types.ts";
import { changeBucket } from "./change-bucket.ts";

export const setChatMuted = (chatId: string, muted: boolean): AppThunk<Promise<boolean>> =>
  changeBucket("chat_mutings", (mutings = {}) => {
    const { [chatId]: _, ...others } = mutings;
    return muted ? { ...others, [chatId]: { mute: true } } : others;
  });
