import { collectMessageMedia, type MediaItem } from "#www/chats/model/media-items.ts";
import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { LightboxLoadStatus, lightboxActions } from "#www/state/slices/lightbox.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const pageSize = 20;
/** More is asked for before the user has come to the end of what is known. */
const lookahead = 5;
const mediaTypes = ["image", "file"];

type Side = "prev" | "next";
const statusOf = { prev: "prevStatus", next: "nextStatus" } as const;

/** Ends the requests of a gallery that another one has replaced. */
let gallerySession = new AbortController();

/** Files that only other programs can show have no place among pictures. */
const collectShown = (state: RootState, messages: readonly MessageRecord[]): MediaItem[] =>
  collectMessageMedia(messages).filter(
    item => item.type === "image" || chatsPorts.canPlayFile(state, item.media.file_info, item.chatId),
  );

/** The next pictures on one side of a message, however many documents lie between. */
async function requestMedia(state: RootState, side: Side, { chatId, timestamp }: MessageKey, signal: AbortSignal) {
  const inviteHash = getRequestInviteHash(state, chatId);
  const range = side === "prev" ? { prevNum: pageSize, nextNum: 0 } : { prevNum: 0, nextNum: pageSize };
  for (let from = timestamp; ; ) {
    const pivotId = side === "prev" ? from - 1 : from;
    const request = { chatId, types: mediaTypes, inviteHash, pivotId, ...range };
    const { messages, info } = await registryApi.getMediaMessages(request, { signal });
    const last = side === "prev" ? messages[0] : messages.at(-1);
    const hasMore = !!last && (side === "prev" ? info.has_prev : messages.length >= pageSize);
    const items = collectShown(state, messages);
    if (items.length > 0 || !hasMore) return { items, hasMore };
    from = last.timestamp;
  }
}

const loadSide =
  (side: Side): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { gallery, [statusOf[side]]: status } = getState().lightbox;
    const edge = gallery.at(side === "prev" ? 0 : -1);
    if (!edge || status === LightboxLoadStatus.PENDING || status === LightboxLoadStatus.DONE) return;
    const { signal } = gallerySession;
    const setStatus = (next: LightboxLoadStatus) => dispatch(lightboxActions.update({ [statusOf[side]]: next }));
    setStatus(LightboxLoadStatus.PENDING);
    try {
      const { items, hasMore } = await requestMedia(getState(), side, edge, signal);
      if (signal.aborted) return;
      const { gallery: known, index } = getState().lightbox;
      dispatch(
        lightboxActions.update(
          side === "prev"
            ? { gallery: [...items, ...known], index: index + items.length }
            : { gallery: [...known, ...items] },
        ),
      );
      setStatus(hasMore ? LightboxLoadStatus.HAS_MORE : LightboxLoadStatus.DONE);
    } catch (error) {
      if (signal.aborted) return;
      logAppError(error, { source: "backend", sourceMethod: "loadLightboxSide", additional: { chatId: edge.chatId } });
      // The next step to this side tries again.
      setStatus(LightboxLoadStatus.HAS_MORE);
    }
  };

const loadAround = (): AppThunk => (dispatch, getState) => {
  const { gallery, index } = getState().lightbox;
  if (index < lookahead) void dispatch(loadSide("prev"));
  if (index >= gallery.length - lookahead) void dispatch(loadSide("next"));
};

interface MediaToOpen {
  readonly message: MessageRecord;
  /** The message that passes this one on. */
  readonly carrierKey?: MessageKey | undefined;
  /** Which picture of the message. */
  readonly index?: number | undefined;
  /** The small picture from which the large one comes. */
  readonly thumbnail?: Element | undefined;
}

/** Shows a picture or video of a message as large as the window, among all others of its chat. */
export const openMessageLightbox =
  ({ message, carrierKey = message, index = 0, thumbnail }: MediaToOpen): AppThunk =>
  (dispatch, getState) => {
    const { chatId, timestamp } = carrierKey;
    const carrier = getMessage(getState(), carrierKey) ?? message;
    const gallery = collectShown(getState(), [carrier]).map(item => ({ ...item, chatId, timestamp }));
    const first = gallery.findIndex(item => isSameMessageKey(item.message, message));
    if (first < 0) return;
    gallerySession.abort();
    gallerySession = new AbortController();
    dispatch(lightboxActions.open({ gallery, index: first + index, animationTarget: thumbnail }));
    dispatch(loadAround());
  };

/** Goes to another picture; more are loaded on the way. */
export const setLightboxIndex =
  (index: number): AppThunk =>
  (dispatch, getState) => {
    if (!getState().lightbox.gallery[index]) return;
    dispatch(lightboxActions.update({ index, switched: true }));
    dispatch(loadAround());
  };
