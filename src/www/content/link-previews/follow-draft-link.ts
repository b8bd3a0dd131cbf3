import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";
import { loadUrlPreview } from "./load-url-preview.ts";
import { findPreviewableLink } from "./previewable-link.ts";

/** Keeps the preview that goes with a draft in step with its text. One that was turned off stays off for its link. */
export const followDraftLink =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    const { text = "", preview, urlPreviewDisabled = false } = getCompose(getState(), chatId);
    const url = findPreviewableLink(text) || undefined;
    if (url !== preview) {
      // A message that is edited comes with its choice, but without the link that it was made for.
      const isStillOff = urlPreviewDisabled && !preview && !!url;
      dispatch(composeActions.update({ chatId, preview: url, urlPreviewDisabled: isStillOff }));
    }
    if (url) void dispatch(loadUrlPreview(url));
  };
