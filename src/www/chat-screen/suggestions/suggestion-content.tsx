/*
 * Chooses how one suggestion is drawn. A person gets a line with avatar, status and markers read
 * from the store, an emoji or sticker is its bare title, and the rest goes into the same line
 * layout with the item's own fields.
 */
import isEqual from "fast-deep-equal";
import { getUserRowMarkers } from "#www/chats/selectors/marker-selectors.ts";
import { getUserStatusEmoji, getUserStatusTitle } from "#www/chats/selectors/user-status-selectors.ts";
import { isEmojiOrStickerSuggest, isInlineSuggest } from "#www/foundations/suggest/suggest-type.ts";
import { useUserAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { EntityMarkers } from "#www/shell/components/markers/entity-markers.tsx";
import { NameIcons } from "#www/shell/components/online-status/name-icons.tsx";
import type { SuggestItem as Suggestion } from "#www/state/controllers/suggest-helpers.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { SuggestItem } from "./suggest-item.tsx";

type User = NonNullable<Suggestion["user"]>;

interface ContentProps {
  readonly item: Suggestion;
  readonly small: boolean;
}

/**
 * A component of its own, because its hooks need a user and may not be called conditionally inside
 * SuggestionContent.
 */
function SuggestedUser({ item, small, user }: ContentProps & { user: User }) {
  const avatar = useUserAvatar({ guid: user.guid, fallbackAvatar: item.avatar });
  const statusEmoji = useAppSelector(state => getUserStatusEmoji(state, user.guid));
  const statusTitle = useAppSelector(state => getUserStatusTitle(state, user.guid));
  // Compared by content, so a newly built but equal set of markers does not render the line again.
  const markers = useAppSelector(state => getUserRowMarkers(state, user), isEqual);
  return (
    <SuggestItem
      title={item.title}
      description={item.description}
      avatar={avatar}
      small={small}
      userStatusIcon={<NameIcons statusEmoji={statusEmoji} statusTitle={statusTitle} />}
      markers={markers && <EntityMarkers markers={markers} />}
    />
  );
}

/** What an entry of the composer's suggestions shows. */
export function SuggestionContent({ item, small }: ContentProps) {
  // Checked before the type: an item that carries a user is drawn as a person whatever its type
  // says.
  if (item.user) return <SuggestedUser item={item} small={small} user={item.user} />;
  if (isEmojiOrStickerSuggest(item)) return item.title;
  const { title, description, avatar, info, isAvatarHidden } = item;
  // Either reason is enough to drop the avatar: the item asks for it, or it is an inline answer.
  const isTextSuggest = isAvatarHidden || isInlineSuggest(item);
  return <SuggestItem {...{ title, description, avatar, info, small, isTextSuggest }} />;
}
