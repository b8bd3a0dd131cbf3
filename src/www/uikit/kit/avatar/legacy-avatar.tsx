/*
 * Draws an avatar from the kit's own blocks: letters that give way to the image once it has
 * loaded, with an optional overlay and corner item on top. AvatarPicture reports loading and
 * failure to LegacyAvatar, whose state decides whether the letters are hidden and whether the
 * avatar can be pressed. Addresses that have loaded are kept in a set shared by the avatars of
 * this module, so a later mount with the same address starts out as loaded.
 */
import { memo, type ReactNode, type RefObject, useRef, useState } from "react";
import { getCachedAvatarUrl } from "#www/chats/model/avatar-url.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { isLoggableClickProps, Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { UserStatusDot } from "#www/uikit/kit/user-status/user-status-dot.tsx";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { type AvatarProps, resolveAvatarStatus } from "./avatar-props.ts";
import "./avatar.css";

const block = uiBlock("avatar");

const notPreloadable = { preloadable: false };

type LoadState = "idle" | "failed" | "loaded";

/** These stand there at once when they are shown again, without letters in their place. */
const loadedUrls = new Set<string>();

/**
 * An add-on takes the corner from the status dot. At "xxs" the dot is left out, but an add-on is
 * still drawn.
 */
function CornerItem({ bottomRightAddon, size, online, availability }: AvatarProps): ReactNode {
  if (bottomRightAddon) return <div className={block("bottom-right-addon-container")}>{bottomRightAddon}</div>;
  const status = size === "xxs" ? undefined : resolveAvatarStatus(online, availability);
  if (!status) return null;
  return (
    <div className={block("user-status")}>
      <UserStatusDot status={status} withBorder />
    </div>
  );
}

const AvatarPicture = ({
  url,
  isFailed,
  setState,
  imageRef,
  renderImage,
}: Pick<AvatarProps, "url" | "renderImage"> & {
  isFailed: boolean;
  setState: (state: LoadState) => void;
  imageRef: RefObject<HTMLImageElement | null>;
}) => {
  // A failed image is unmounted and the letters remain. A new address gets a fresh attempt, since
  // the failure is stored for the old one.
  if (!url || isFailed) return null;
  // An address known to load is requested eagerly: its letters are already hidden, so a lazy image
  // could leave the place empty for a while.
  const image = {
    className: block("image").toString(),
    loading: loadedUrls.has(url) ? "eager" : "lazy",
    src: url,
    onLoad: () => {
      loadedUrls.add(url);
      setState("loaded");
    },
    onError: () => setState("failed"),
  } as const;
  // A custom renderer replaces RetryingImage together with its three retries, and it must attach
  // the ref, or presses on the avatar are dropped.
  if (renderImage) return renderImage(image, imageRef);
  return <RetryingImage {...image} ref={imageRef} animated={false} maxRetries={3} additionalProps={notPreloadable} />;
};

export const LegacyAvatar = memo(function LegacyAvatar(props: AvatarProps) {
  const { id, size = "m", monogram, view = "circle", outlineColor } = props;
  const url = props.url ?? getCachedAvatarUrl(appConfig, size, props.isPublic ?? false, id);
  // The state is stored with the address it belongs to. When the address changes from A to B,
  // "loaded" for A no longer matches and is ignored in that same render, so no effect has to reset
  // it and B starts from the set or from "idle".
  const [load, setLoad] = useState<{ url: typeof url; state: LoadState }>();
  const firstState = url && loadedUrls.has(url) ? "loaded" : "idle";
  const state = load && load.url === url ? load.state : firstState;
  const imageRef = useRef<HTMLImageElement>(null);
  const getTabIndex = useGetTabIndex();

  const isLoaded = state === "loaded";
  // An avatar that shows only letters is not pressable, even with click props: it has no tab stop
  // and stays hidden from assistive technology until its image loads.
  const isPressable = isLoaded && isLoggableClickProps(props);
  const viewportStyle = !isLoaded && props.backgroundColor ? { background: props.backgroundColor } : undefined;

  const avatar = (
    <div
      className={block({ view, withOutline: props.withOutline, pressable: isPressable, self: props.self }).mix(
        props.className,
      )}
      style={outlineColor ? { backgroundColor: outlineColor } : undefined}
      data-test-tag={props.testTag}
      {...(isPressable
        ? {
            tabIndex: getTabIndex(1),
            role: props.ARIARole ?? "button",
            "aria-haspopup": props.ARIAHasPopup,
            "aria-disabled": props.ARIADisabled,
            "aria-label": props.ARIALabel,
          }
        : { "aria-hidden": true })}
    >
      <div className={block("viewport", { hasOutlineColor: !!outlineColor, size })} style={viewportStyle}>
        {monogram && (
          <div className={block("monogram", { hidden: isLoaded, size })} style={{ color: props.textColor }}>
            <span className={block("monogram-text")}>{monogram}</span>
          </div>
        )}
        <AvatarPicture
          url={url}
          isFailed={state === "failed"}
          setState={next => next !== state && setLoad({ url, state: next })}
          imageRef={imageRef}
          renderImage={props.renderImage}
        />
        {props.renderOverlay && <div className={block("overlay-container")}>{props.renderOverlay()}</div>}
        {props.children}
        <CornerItem {...props} size={size} />
      </div>
    </div>
  );
  // When loading makes the avatar pressable, the root changes from the div to Pressable and React
  // mounts the image anew. The load state survives because this component holds it, above the part
  // that is replaced.
  if (!isPressable) return avatar;
  return (
    <Pressable
      uiLoggerScope={props.uiLoggerScope}
      onPress={event => {
        // `onClick` receives the image element here, not the surrounding div.
        if (imageRef.current) props.onClick?.(event, imageRef.current);
      }}
    >
      {avatar}
    </Pressable>
  );
});
