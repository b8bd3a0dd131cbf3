import { useEffect, useRef, useState } from "react";
import { expandMentions, type MentionRecord, shiftMentions } from "#www/content/markup/mentions.ts";
import { findMentions } from "./find-mentions.ts";

export type ChangeReason = "draft" | "submit" | "update";

export interface ComposerText {
  readonly text: string;
  readonly mentions: readonly MentionRecord[];
}

export interface StoredText extends ComposerText {
  /** The message that is edited or answered, "0" for a new one. */
  readonly historyId: string;
  /** A new object asks the composer to take the stored text over. */
  readonly clearToken: object | undefined;
  readonly disabled: boolean;
}

export type SaveText = (written: ComposerText, reason: ChangeReason, commit: boolean) => void;

interface Options {
  readonly stored: StoredText;
  /** Words that a page which broke left behind. */
  readonly recovered?: ComposerText | undefined;
  readonly onSave: SaveText;
}

const saveDelay = 1000;

/** What the store holds replaces what is being typed only when the composer was told so, or turned to another message. */
function mustReload(before: StoredText, now: StoredText, isDraft: boolean) {
  if (before.clearToken !== now.clearToken || (before.disabled && !now.disabled)) return true;
  return before.text !== now.text && (!isDraft || before.historyId !== now.historyId);
}

/** A draft may come from a field that writes people by their ids. */
function toReadable({ text, mentions }: ComposerText): ComposerText {
  const [first] = mentions;
  if (!first || first.endOffset > first.startOffset) return { text, mentions };
  return expandMentions(text, new Map(mentions.map(({ user }) => [user.guid, user])));
}

const isSameStored = (a: StoredText, b: StoredText) =>
  a.text === b.text && a.historyId === b.historyId && a.clearToken === b.clearToken && a.disabled === b.disabled;

/** The words being written, and their way into the store as the chat's draft. */
export function useComposerText({ stored, recovered, onSave }: Options) {
  const [current, setCurrent] = useState(() => ({
    ...toReadable(recovered ?? stored),
    isDraft: recovered !== undefined,
  }));
  const [seen, setSeen] = useState(stored);
  if (!isSameStored(seen, stored)) {
    setSeen(stored);
    if (mustReload(seen, stored, current.isDraft)) {
      setCurrent({ ...toReadable(stored), isDraft: false });
    }
  }

  const latest = useRef({ current, onSave });
  latest.current = { current, onSave };
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [actions] = useState(() => {
    const known = new Map<string, MentionRecord>();
    const save = (reason: ChangeReason, commit = false) => {
      clearTimeout(timer.current);
      const { text, mentions } = latest.current.current;
      latest.current.onSave({ text, mentions }, reason, commit);
    };
    const change = (text: string, mentions: readonly MentionRecord[]) => {
      const next = { text, mentions, isDraft: true };
      latest.current = { ...latest.current, current: next };
      setCurrent(next);
      clearTimeout(timer.current);
      if (text) timer.current = setTimeout(save, saveDelay, "draft");
      else save("draft");
    };
    /** `isWhole` tells that words were pasted, undone or redone, not typed at the caret. */
    const type = (text: string, caret: number, isWhole: boolean) => {
      const before = latest.current.current;
      for (const mention of before.mentions) {
        known.set(before.text.slice(mention.startOffset, mention.endOffset), mention);
      }
      const shifted = shiftMentions(before.mentions, text.length - before.text.length, caret);
      change(text, isWhole ? findMentions(text, [...known.values()]) : shifted);
    };
    return { save, change, type };
  });

  useEffect(() => {
    if (latest.current.current.isDraft) actions.save("draft");
    return () => actions.save("draft", true);
  }, [actions]);

  return { ...current, ...actions };
}
