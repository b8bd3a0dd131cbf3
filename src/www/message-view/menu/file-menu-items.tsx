/*
 * Renders the menu items for the file of a message: open, download and, where possible, show on
 * the computer. The outer component finds the file and decides whether it can be shown in the
 * lightbox; the inner one picks icon and texts by the kind of file and wires up the download hook.
 * They are split so that the hooks of the inner one run only when there is a file.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { openMessageLightbox } from "#www/chats/commands/lightbox.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { canPlayFile, MediaKind } from "#www/content/files/file-viewers.ts";
import { useIsConnected } from "#www/foundations/connection/use-is-connected.ts";
import { useFileDownload } from "#www/message-view/content/media/use-file-download.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { useCloseSubmenu } from "#www/shell/popups/use-submenu.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { getMenuFile, getMenuFileKind, type MenuFile } from "./menu-file.ts";

interface FileLook {
  readonly icon: IconId;
  /**
   * This and the download key are translation keys, resolved at render time rather than when the
   * module loads.
   */
  readonly openKey: string;
  readonly downloadKey: string;
}

/**
 * Stands in for each kind without a look of its own, such as a voice message.
 */
const otherFile: FileLook = {
  icon: "doc-empty-outline",
  openKey: "common.open_file",
  downloadKey: "common.download_file",
};
/**
 * Partial on purpose: a lookup may give undefined, and the reader falls back to the general look.
 * In the document entry the icon has to follow the spread, or the general icon would win.
 */
const looks: Partial<Record<MediaKind, FileLook>> = {
  [MediaKind.IMAGE]: { icon: "image-outline", openKey: "common.open", downloadKey: "common.download_image" },
  [MediaKind.VIDEO]: { icon: "film-outline", openKey: "common.open_video", downloadKey: "common.download_video" },
  [MediaKind.DOCUMENT]: { ...otherFile, icon: "doc-filled-outline" },
};

interface FileItemsProps {
  readonly file: MenuFile;
  /** Shows a picture or video as large as the window. */
  readonly onShow: (() => void) | undefined;
}

function FileItems({ file, onShow }: FileItemsProps) {
  // Called when the pointer enters any of these items, so that a submenu opened from another item
  // of the menu does not stay open beside them.
  const closeSubmenu = useCloseSubmenu();
  const isConnected = useIsConnected();
  const { icon, openKey, downloadKey } = useAppSelector(state => looks[getMenuFileKind(state, file)]) ?? otherFile;
  const { progress, download, open, reveal } = useFileDownload(file.info, file.message);
  // The lightbox wins over opening the file itself. If neither is available, the open item is left
  // out and the download item remains.
  const onOpen = onShow ?? open;
  return (
    <>
      {onOpen && (
        <MenuItem
          text={i18n(openKey)}
          leftAddon={<SpriteIcon id={icon} size="sm" />}
          onClick={onOpen}
          onMouseEnter={closeSubmenu}
          uiLoggerScope="btn_show_file"
          testTag="message-menu-open-file"
        />
      )}
      <MenuItem
        text={i18n(downloadKey)}
        leftAddon={<SpriteIcon id="download-outline" size="sm" />}
        disabled={!isConnected || progress?.status === "progress"}
        onClick={download}
        onMouseEnter={closeSubmenu}
        uiLoggerScope="btn_download_file"
        testTag="message-menu-download-file"
      />
      {reveal && (
        <MenuItem
          text={i18n("common.show_on_computer")}
          leftAddon={<SpriteIcon id="pc-outline" size="sm" />}
          onClick={reveal}
          onMouseEnter={closeSubmenu}
          uiLoggerScope="btn_show_file_in_computer"
          testTag="message-menu-show-file"
        />
      )}
    </>
  );
}

interface FileMenuItemsProps {
  readonly message: MessageRecord;
  readonly meta: MessageMenuMeta;
}

/** The file of a message: to look at, to download, and to find again. */
export function FileMenuItems({ message, meta }: FileMenuItemsProps) {
  const dispatch = useAppDispatch();
  const file = getMenuFile(message, meta);
  // A message without a separate file in its data, such as one with a gallery, passes the second
  // test at once. One that has such a file must be playable in this chat, and a voice message is
  // refused in either case.
  const canShow = useAppSelector(
    state =>
      !!file &&
      (!file.message.data?.file || canPlayFile(state, file.info, message.chatId)) &&
      !file.message.data?.voice,
  );
  // Has to stay below the selector above, because returning earlier would change the number of
  // hooks between renders.
  if (!file) return null;
  // The two messages differ when the file sits in a forwarded message: the first holds the file,
  // the carrier is the one whose menu is open.
  const show = () =>
    dispatch(openMessageLightbox({ message: file.message, carrierKey: message, index: meta.galleryIndex }));
  return <FileItems file={file} onShow={canShow ? show : undefined} />;
}
