import { useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey, UserReaction, UserRead } from "#www/chats/model/message-record.ts";
import { formatMessageDate } from "#www/chats/model/message-time.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { getUserAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { isReadsCountVisible } from "#www/chats/selectors/reaction-selectors.ts";
import { ReactionIcon } from "#www/message-view/reactions/reaction-icon.tsx";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useAppSelector, useShallowSelector } from "#www/state/store-hooks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { useUserReactions } from "./use-user-reactions.ts";

function ReactedUserItem({ item, onClick }: { item: UserReaction | UserRead; onClick: (guid: string) => void }) {
  const { user, timestamp } = item;
  const avatar = useShallowSelector(state => getUserAvatar(state, user), [user]);
  return (
    <MenuItem
      text={getUserDisplayName(user)}
      description={formatMessageDate(timestamp, { hours: true })}
      leftAddon={<Avatar {...avatar} size="xs" />}
      rightAddon={"type" in item && <ReactionIcon type={item.type} size={24} />}
      onClick={() => onClick(user.guid)}
    />
  );
}

/** The end of what is loaded: coming into view, it asks for more. */
function ListEnd({ onVisible }: { onVisible: () => void }) {
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && onVisible());
    if (element.current) observer.observe(element.current);
    return () => observer.disconnect();
  }, [onVisible]);
  return <div ref={element} style={{ height: 1 }} />;
}

/** Who reacted to a message, and who read it. */
export function ReactedUsersMenu({ chatId, timestamp }: MessageKey) {
  const dispatch = useAppDispatch();
  const { updatePosition } = usePopup();
  const withReads = useAppSelector(state => isReadsCountVisible(state, { chatId, timestamp }));
  const { items, isFetching, fetchNext } = useUserReactions({ chatId, timestamp }, withReads);
  const { length } = items;
  useEffect(() => {
    if (length > 0) updatePosition();
  }, [length, updatePosition]);
  return (
    <Menu minWidth={260} maxHeight="50vh" ARIALabel={i18n("menu.user_reactions")} testTag="reacted-list">
      {items.map(item => (
        <ReactedUserItem
          key={`${item.user.guid}${"type" in item}`}
          item={item}
          onClick={guid => dispatch(openUserCard({ guid, sourceChatId: chatId }))}
        />
      ))}
      <ListEnd key={length} onVisible={fetchNext} />
      {isFetching && length === 0 && <Loader visible relative size="xs" ARIALabel={i18n("common.loading")} />}
    </Menu>
  );
}
