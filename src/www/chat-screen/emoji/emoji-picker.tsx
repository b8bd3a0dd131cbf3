import { useEffect, useMemo, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { type EmojiGroup, loadEmojiGroups, recentEmojisTitleKey } from "#www/content/emoji/emoji-data.ts";
import { EmojiGrid } from "#www/content/emoji/emoji-grid.tsx";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { type EmojiEntry, emojiActions } from "#www/state/slices/emoji.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";

const toRecentGroup = (recents: readonly EmojiEntry[]): EmojiGroup => ({
  titleKey: recentEmojisTitleKey,
  emojis: recents.map(([unicode]) => ({ unicode, label: unicode, shortcodes: [] })),
});

/** Emojis for the message being written. Those of before come first; the order stays while the picker is open. */
function EmojiPicker({ chatId }: { chatId: string }) {
  const store = useAppStore();
  const [{ recents, activePackIndex }] = useState(() => store.getState().emoji);
  const [all, setAll] = useState<readonly EmojiGroup[]>();
  const [activeIndex, setActiveIndex] = useState(activePackIndex);
  const groups = useMemo(() => all && (recents.length > 0 ? [toRecentGroup(recents), ...all] : all), [all, recents]);
  const chosen = useRef<EmojiEntry[]>([]);

  useEffect(() => {
    loadEmojiGroups().then(setAll, error => logAppError(error, { source: "emoji-picker" }));
    return () => {
      if (chosen.current.length > 0) store.dispatch(emojiActions.addRecents(chosen.current));
    };
  }, [store]);

  const [choose] = useState(() => (text: string) => {
    chosen.current = [[text], ...chosen.current];
    const uploadMode = !!getCompose(store.getState(), chatId).uploadMode;
    appEmitter.emit("pasteInto", { text, chatId, uploadMode });
  });
  if (!groups) return <Loader visible relative ARIALabel={i18n("common.loading")} />;
  return (
    <EmojiGrid
      groups={groups}
      activeIndex={activeIndex}
      onActiveChange={index => {
        setActiveIndex(index);
        store.dispatch(emojiActions.setActivePack(index));
      }}
      onChoose={choose}
    />
  );
}

export const openEmojiPicker =
  (chatId: string, anchor: Element): AppThunk =>
  dispatch => {
    const focusComposer = () => void focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });
    const props = { chatId };
    const name = "compose-images-picker";
    dispatch(openPopup({ component: EmojiPicker, props, name, onAfterClose: focusComposer }, anchor));
  };
