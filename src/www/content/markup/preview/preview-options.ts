import type { NamedUser } from "#www/chats/model/user-names.ts";
import type { HighlightCode } from "#www/content/markup/markup-env.ts";

export interface PreviewOptions {
  /** HTML instead of plain text. */
  markup?: boolean | undefined;
  /** Shows that a text was hidden instead of the text. */
  hidden?: boolean | undefined;
  withPollEmoji?: boolean | undefined;
  withGalleryEmoji?: boolean | undefined;
  withMeetingStartedEmoji?: boolean | undefined;
  withFullMDLink?: boolean | undefined;
  translationLang?: string | undefined;
  highlightCode?: HighlightCode | undefined;
  isCommandsEnabled?: boolean | undefined;
  isLinksNonCopyable?: boolean | undefined;
  /** Whom the current user is in this chat, where that differs. */
  currentUserGuid?: string | undefined;
  withGuestsMarker?: boolean | undefined;
}

/** Stored users by guid. */
export interface UsersByGuid {
  get(guid: string): NamedUser | undefined;
}

export interface MessagePreview {
  text: string;
  icon?: string | undefined;
  iconStatus?: string | undefined;
}
