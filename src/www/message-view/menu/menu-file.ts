import type { FileInfo } from "#www/chats/model/file-info.ts";
import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import { getForwardedMessages, isModerated } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getFileViewerKind, MediaKind } from "#www/content/files/file-viewers.ts";
import { getMessageFileInfo } from "#www/content/files/message-files.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import type { RootState } from "#www/state/types.ts";

export interface MenuFile {
  /** The message that holds the file: the one of the menu, or one that it passes on. */
  readonly message: MessageRecord;
  readonly info: FileInfo & { id: string };
}

/** The file that was pointed at. A file that is still on its way up has no id, and nothing can be done with it. */
export function getMenuFile(carrier: MessageRecord, { forwarded, galleryIndex }: MessageMenuMeta) {
  const inner = forwarded && getForwardedMessages(carrier).find(item => isSameMessageKey(item, forwarded));
  const message = inner ?? carrier;
  if (isModerated(carrier) || isModerated(message)) return undefined;
  const isOnlyPicture = message.data?.gallery?.items.length === 1;
  const info = getMessageFileInfo(message, isOnlyPicture ? 0 : galleryIndex);
  return info?.id ? { message, info: { ...info, id: info.id } } : undefined;
}

export function getMenuFileKind(state: RootState, { message, info }: MenuFile): MediaKind {
  const { gallery, image, voice } = message.data ?? {};
  if (gallery || image) return MediaKind.IMAGE;
  return voice ? MediaKind.VOICE : getFileViewerKind(state, info, message.chatId);
}
