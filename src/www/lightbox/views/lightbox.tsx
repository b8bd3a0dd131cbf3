/*
 * Shows one item of the gallery over the whole window, with steps to its neighbours, a bar of
 * actions and a close button. The gallery, the index and the visibility live in the store; zoom,
 * controls and the end of the closing transition are state of this component. Steps changes the
 * index, a new item key replaces the viewer, and the viewer reports back by callbacks whether it
 * is zoomed or playing. Closing clears visible first, and the content stays until the transition
 * has ended.
 */
import { useCallback, useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { setLightboxIndex } from "#www/chats/commands/lightbox.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { MediaItem } from "#www/chats/model/media-items.ts";
import { getImageUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { findThumbnail } from "#www/lightbox/model/find-thumbnail.ts";
import { lightboxActions } from "#www/state/slices/lightbox.ts";
import { useAppDispatch, useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { Transition } from "#www/uikit/kit/transition/transition.tsx";
import { FocusTrap } from "#www/uikit/services/focus/focus-trap.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { HotkeyScope } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { Hotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { useLayer } from "#www/uikit/services/layers/use-layer.ts";
import { MediaActions } from "./media-actions.tsx";
import { PictureViewer } from "./picture-viewer.tsx";
import { useControls } from "./use-controls.ts";
import { VideoViewer } from "./video-viewer.tsx";
import "./lightbox.css";

const block = appBlock("lightbox");
/**
 * Given to both the focus trap and the dialog element, so the two must stay equal.
 */
const tabIndexBase = 3000;
const transitionMs = 300;

/** A picture on its way from here has no id yet, and one may be passed on more than once. */
const getItemKey = ({ timestamp, message, media: { file_info: file } }: MediaItem) =>
  `${timestamp}_${message.timestamp}_${file.id ?? file.name}`;

/**
 * The distance is added to the index; the side names the translation, the class and the key of the
 * element.
 */
const steps = [
  { side: "prev", distance: -1, keyCode: "ArrowLeft", icon: "chevron-left-outline" },
  { side: "next", distance: 1, keyCode: "ArrowRight", icon: "chevron-right-outline" },
] as const;

/** To the pictures beside this one, where there are any. */
function Steps({ onStep }: { onStep: () => void }) {
  const dispatch = useAppDispatch();
  const { gallery, index } = useAppSelector(state => state.lightbox);
  // Without an index from the context the buttons leave the tab order but can still be clicked.
  const tabIndex = useGetTabIndex()(1) ?? -1;
  return steps.map(({ side, distance, keyCode, icon }) => {
    // The hotkey goes along with the button, so an arrow key does nothing at either end of the
    // gallery.
    if (!gallery[index + distance]) return null;
    // Shared by key and button, so that both bring the controls back before the item changes.
    const go = () => {
      onStep();
      dispatch(setLightboxIndex(index + distance));
    };
    const name = i18n(`lightbox.${side}`);
    return (
      <div key={side} className={block("step", { side })}>
        <Hotkey keyCode={keyCode} preventDefault listener={go} />
        <SpriteIconButton iconId={icon} title={name} ARIALabel={name} tabIndex={tabIndex} onClick={go} />
      </div>
    );
  });
}

/** What the user will see next is on its way before he asks. */
function Neighbours() {
  // At index 6 this takes entries 2 to 9: four before, the current one and three after. The lower
  // bound is held at 0, as a negative start would count from the end of the array. Videos are
  // passed over, and the size asked for is the one PictureViewer shows first.
  const { gallery, index } = useAppSelector(state => state.lightbox);
  return (
    <div hidden>
      {gallery
        .slice(Math.max(0, index - 4), index + 4)
        .map(
          item =>
            item.type === "image" && (
              <RetryingImage key={getItemKey(item)} src={getImageUrl(appConfig, item.media, AvatarSize.MIDDLE450)} />
            ),
        )}
    </div>
  );
}

/** The window full of one picture or video of a chat. */
export function Lightbox() {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  // After a switch to another item, switched turns off both the flight from the opening element
  // and the automatic start of a video.
  const { gallery, index, visible, switched, animateTransition, animationTarget, openFrom } = useAppSelector(
    state => state.lightbox,
  );
  const { areShown, setControls, showForAWhile } = useControls();
  // Told by PictureViewer and used to hide the bar below; the viewer takes it back when it is
  // unmounted, so a following video has its bar again.
  const [isZoomed, setZoomed] = useState(false);
  // Never set back to false here: a further opening needs a fresh component, which
  // LightboxContainer gets by using openId as key.
  const [isGone, setGone] = useState(false);
  const close = () => dispatch(lightboxActions.close());
  useLayer({ isOpen: visible, onEscape: close, blocksScroll: true });
  // Reads the store when called and not when rendered, so after some steps it finds the thumbnail
  // of the item shown then. It also stays the same function from render to render.
  const findCurrentThumbnail = useCallback(() => findThumbnail(store.getState().lightbox), [store]);
  // Playing hides the controls and a pause brings them back.
  const setPlaying = useCallback((isPlaying: boolean) => setControls(!isPlaying), [setControls]);

  // Undefined for an empty gallery or an index outside it; nothing is drawn then.
  const item = gallery[index];
  const itemKey = item && getItemKey(item);
  // The picture has no control of its own to begin at, and what held the focus may have gone with the one before.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the item is what counts
  useEffect(() => {
    // Focus already inside is left alone, so a step button that was pressed keeps it and can be
    // pressed again.
    const root = focusManager.currentRef;
    if (visible && root && !root.contains(document.activeElement)) focusManager.focus(root, { preventScroll: true });
  }, [itemKey, visible]);
  // Stands after all the hooks, since React needs the same hooks in the same order at each render.
  if (isGone || !item) return null;
  return (
    <FocusTrap enabled={visible} baseTabIndex={tabIndexBase}>
      {ref => (
        <Transition
          on={visible}
          prefix={block.toString()}
          duration={animateTransition ? transitionMs : 0}
          onExited={() => setGone(true)}
        >
          <div
            ref={ref}
            className={block({ active: areShown })}
            data-theme="dark"
            role="dialog"
            aria-modal="true"
            aria-label={item.media.file_info.name || i18n("common.image")}
            tabIndex={tabIndexBase}
            onMouseMove={showForAWhile}
          >
            <div className={block("shade")} onPointerDown={event => event.button === 0 && close()} />
            <HotkeyScope isolated>
              <UiLoggerScope name={item.type === "image" ? "image_viewer" : "video_viewer"} open_from={openFrom}>
                {item.type === "image" ? (
                  <PictureViewer
                    key={itemKey}
                    image={item.media}
                    isVisible={visible}
                    origin={switched ? undefined : animationTarget}
                    findThumbnail={findCurrentThumbnail}
                    onZoomedChange={setZoomed}
                    onClose={close}
                  />
                ) : (
                  <VideoViewer
                    key={itemKey}
                    file={item.media.file_info}
                    chatId={item.chatId}
                    isVisible={visible}
                    autoplay={!switched}
                    onPlayingChange={setPlaying}
                  />
                )}
              </UiLoggerScope>
              <Steps onStep={() => setControls(true)} />
              <div className={block("top")}>
                <CloseButton onClose={close} />
              </div>
              <div className={block("bottom")} hidden={isZoomed}>
                <MediaActions item={item} />
              </div>
            </HotkeyScope>
            <Neighbours />
          </div>
        </Transition>
      )}
    </FocusTrap>
  );
}

/**
 * A component of its own so that useGetTabIndex runs below FocusTrap; Lightbox itself stands above
 * the trap it renders.
 */
const CloseButton = ({ onClose }: { onClose: () => void }) => (
  <SpriteIconButton
    iconId="close-outline"
    title={i18n("common.close")}
    ARIALabel={i18n("common.close")}
    tabIndex={useGetTabIndex()(1) ?? -1}
    onClick={onClose}
  />
);
