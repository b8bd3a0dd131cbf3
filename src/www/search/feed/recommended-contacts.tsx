/*
 * Draws recommended people in a row that the arrow keys walk through. One button carries the tab
 * stop and the others have -1, so Tab passes the row in one step. Focus drives the state: `walk`
 * only moves the focus, and the `onFocus` of the button reached records the index from which the
 * next step counts. That way a click or a Tab into the row keeps the index right too.
 */
import { type KeyboardEvent, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getUserAvatarDescriptor } from "#www/chats/model/avatar-model.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { globalSearchKey, searchActions } from "#www/state/slices/search.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { nextIndexByArrowKey } from "#www/uikit/services/focus/focus-candidates.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import "./recommended-contacts.css";

const block = appBlock("recommended-contacts");

/** People side by side, one stop of the Tab key; a press opens the chat with one. */
export function RecommendedContacts({ contacts }: { contacts: readonly UserRecord[] }) {
  const dispatch = useAppDispatch();
  // Closes the global search and then opens the chat. The person is not added to the recent
  // searches here, unlike a user opened from the results.
  const open = (guid: string) => {
    dispatch(searchActions.toggle(globalSearchKey, false));
    navigateToChat({ guid, logParams: { source: "recommended_contacts" } });
  };
  const [reached, setReached] = useState(0);
  // The list may shrink while an index is remembered: with 4 reached and 3 contacts left this
  // gives 2, so one button still has the tab stop.
  const current = Math.min(reached, contacts.length - 1);
  const walk = (event: KeyboardEvent<HTMLElement>) => {
    const next = nextIndexByArrowKey({ key: logicalArrowKey(event) }, current, contacts.length);
    // Buttons come in document order, so the index of a button is that of its contact. This holds
    // only while each item contains exactly one button.
    const person = event.currentTarget.querySelectorAll("button")[next];
    // A key that leads to no other person keeps its default action and is left to the handlers
    // further up.
    if (next === current || !person) return;
    event.preventDefault();
    focusManager.setFocus(person);
    // With "nearest" the row scrolls only if the person is not fully in view, and then no further
    // than needed.
    person.scrollIntoView({ block: "nearest", inline: "nearest" });
  };
  const title = i18n(isTeamBuild ? "common.recommended_contacts_team" : "common.recommended_contacts");
  return (
    <section aria-label={title}>
      <ListHeader size="large" isFirst text={title} />
      <ul className={block()} onKeyDown={walk}>
        {contacts.map((user, index) => (
          <li key={user.guid}>
            <button
              type="button"
              className={block("person")}
              tabIndex={index === current ? TabIndexSlot.SEARCH_LIST : -1}
              onFocus={() => setReached(index)}
              onClick={() => open(user.guid)}
            >
              <Avatar {...getUserAvatarDescriptor(user)} size="m" />
              <span className={block("name")}>{getUserDisplayName(user)}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
