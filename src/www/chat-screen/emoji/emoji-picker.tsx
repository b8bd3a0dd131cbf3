/*
 * Shows a popup with an emoji grid and sends each choice to the chat's composer as a pasteInto
 * event on the app emitter. The groups load after mount, behind a loader, and the recents read at
 * opening are put in front of them. Choices gather in a ref and reach the store's recents only
 * when the picker unmounts. After the popup closes, focus goes back to the composer.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { type EmojiGroup, loadEmojiGroups, recentEmojisTitleKey } from "#www/content/emoji/emoji-data.ts";
import { EmojiGrid } from "#www/content/emoji/emoji-grid.tsx";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { useHoverPopupClose } from "#www/shell/popups/use-hover-popup-close.ts";
import { type EmojiEntry, emojiActions } from "#www/state/slices/emoji.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import "./emoji-picker.css";

/**
 * Used both to open the popup and by the hover hook, so the two must keep the same name.
 */
const pickerPopup = "compose-images-picker";

const getShownRecents = (state: RootState): readonly EmojiEntry[] =>
  getExperimentFlag(state, "disableRecentStickersAndEmoji", false) ? [] : state.emoji.recents;

function withRecents(all: readonly EmojiGroup[], recents: readonly EmojiEntry[]): readonly EmojiGroup[] {
  // Without recents the list is returned as it is, so no empty group appears in front.
  if (recents.length === 0) return all;
  const known = new Map(all.flatMap(({ emojis }) => emojis.map(emoji => [emoji.unicode, emoji])));
  // Recents carry no label, so it is looked up in the loaded groups. An emoji missing there is
  // still shown, with its own character as the label.
  const emojis = recents.map(([unicode]) => known.get(unicode) ?? { unicode, label: unicode, shortcodes: [] });
  return [{ titleKey: recentEmojisTitleKey, emojis }, ...all];
}

interface EmojiPickerProps {
  readonly chatId: string;
  /** The button that opened it. */
  readonly target: Element;
  readonly isNavigatedByKeyboard: boolean;
}

/** Emojis for the message being written. Those of before come first; the order stays while the picker is open. */
function EmojiPicker({ chatId, target, isNavigatedByKeyboard }: EmojiPickerProps) {
  const store = useAppStore();
  const { close } = usePopup();
  const [recents] = useState(() => getShownRecents(store.getState()));
  const [all, setAll] = useState<readonly EmojiGroup[]>();
  const groups = useMemo(() => all && withRecents(all, recents), [all, recents]);
  const chosen = useRef<EmojiEntry[]>([]);
  const hover = useHoverPopupClose({
    target,
    popupId: pickerPopup,
    isNavigatedByKeyboard,
    closeOnlyAfterInteract: true,
  });

  // A failed load closes the picker after the toast, since the loader would otherwise stay for
  // good.
  const fail = useEventCallback((error: unknown) => {
    logAppError(error, { source: "emoji-picker" });
    toastService.showError(error, i18n("error.request"));
    close();
  });
  // The void keeps the promise from being returned to React, which expects a cleanup function or
  // nothing.
  useEffect(() => void loadEmojiGroups().then(setAll, fail), [fail]);
  useEffect(
    () => () => {
      if (chosen.current.length > 0) store.dispatch(emojiActions.addRecents(chosen.current));
    },
    [store],
  );

  const [choose] = useState(() => (text: string) => {
    // Newest first: choosing A and then B leaves [[B], [A]].
    chosen.current = [[text], ...chosen.current];
    // The mode is read at each choice, because usePastedText ignores an insertion whose mode
    // differs from its own.
    const uploadMode = !!getCompose(store.getState(), chatId).uploadMode;
    appEmitter.emit("pasteInto", { text, chatId, uploadMode });
  });
  // The stored pack index is capped at the last group, as the number of groups varies with the
  // recents: index 8 with 8 groups becomes 7.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only notices where the pointer is
    <div
      className="vesk-images-picker"
      onMouseEnter={hover.handlePopupMouseEnter}
      onMouseLeave={isNavigatedByKeyboard ? undefined : hover.handlePopupMouseLeave}
    >
      {groups ? (
        <EmojiGrid
          groups={groups}
          firstActiveIndex={Math.min(store.getState().emoji.activePackIndex, groups.length - 1)}
          takesFocus={isNavigatedByKeyboard}
          onActiveChange={index => store.dispatch(emojiActions.setActivePack(index))}
          onChoose={choose}
        />
      ) : (
        <Loader visible relative ARIALabel={i18n("common.loading")} />
      )}
    </div>
  );
}

export const openEmojiPicker =
  (chatId: string, target: Element, isNavigatedByKeyboard: boolean): AppThunk =>
  dispatch => {
    // Looked up before the popup opens, so focus later returns to the composer around this button
    // and not to another one on the page.
    const inNode = target.closest(".vesk-compose");
    const focusComposer = () => void focusManager.autofocus({ inNode, inputsPreferred: true });
    const props = { chatId, target, isNavigatedByKeyboard };
    dispatch(openPopup({ component: EmojiPicker, props, name: pickerPopup, onAfterClose: focusComposer }, target));
  };
