/*
 * Creates a group from a single panel with a name, a search and a list of people to tick. The
 * search input sets `term`, `usePeopleSearch` answers with people, and the list shows the chosen
 * ones followed by the found ones. All input is local state and is gone when the panel closes.
 * `create` sends the trimmed name with the chosen guids, then closes the panel and opens the new
 * chat.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { createGroupChat } from "#www/chats/commands/group-chats.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { ArrowList } from "#www/dialogs/arrow-list.tsx";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { Input } from "#www/uikit/kit/input/input.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { usePeopleSearch } from "./use-people-search.ts";
import "./create-chat.css";

const block = appBlock("create-chat");

/** A group needs a name; people can be chosen now or invited later. */
export function CreateChat() {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  const [name, setName] = useState("");
  const [term, setTerm] = useState("");
  // Whole records are kept, because a chosen person may be absent from later search results and
  // still needs a name to show.
  const [chosen, setChosen] = useState<readonly UserRecord[]>([]);
  const [isCreating, setIsCreating] = useState(false);
  const found = usePeopleSearch(term);
  // Compared by guid, since another search may bring the same person as a new object. With Ann
  // chosen and Ann and Bob found, the list is Ann, Bob: she is left out of the second part, which
  // also keeps the React keys unique.
  const isChosen = (user: UserRecord) => chosen.some(({ guid }) => guid === user.guid);
  // Whoever was chosen stays in sight while others are looked for.
  const people = [...chosen, ...found.filter(user => !isChosen(user))];

  // Makes a new array each time, as React needs to notice the change. A newly chosen person goes
  // to the end of the chosen ones, so the top of the list keeps the order of choosing.
  const toggle = (user: UserRecord) =>
    setChosen(isChosen(user) ? chosen.filter(({ guid }) => guid !== user.guid) : [...chosen, user]);
  // The button is disabled for a blank name, so a name that is empty after trimming does not get
  // here by a click.
  const create = () => {
    setIsCreating(true);
    // Runs once the chat exists, as its id is needed to navigate.
    const open = ({ chat_id }: { chat_id: string }) => {
      close();
      navigateToChat({ chatId: chat_id, logParams: { source: "create_chat" } });
    };
    // An empty list is fine here: the group is then created without further people.
    const permissions = { users: chosen.map(({ guid }) => guid) };
    // The last callback ends the loading state and keeps the name and the choice for another try.
    void dispatch(createGroupChat({ name: name.trim(), permissions }, undefined, open, () => setIsCreating(false)));
  };
  return (
    <ModalPanel title={i18n("chat.create_group")} withoutBack testTag="create-chat">
      <div className={block()}>
        <Input value={name} placeholder={i18n("common.name")} aria-label={i18n("common.name")} onTextChange={setName} />
        <SearchInput onFetch={setTerm} />
        <ArrowList className={block("people")} label={i18n("common.members")}>
          {people.map(user => (
            <UserListItem
              key={user.guid}
              guid={user.guid}
              name={getUserDisplayName(user)}
              selectable
              checkboxValue={isChosen(user)}
              onClick={() => toggle(user)}
            />
          ))}
        </ArrowList>
        <Button
          primary
          expanded
          text={i18n("common.create")}
          disabled={!name.trim()}
          loading={isCreating}
          onClick={create}
        />
      </div>
    </ModalPanel>
  );
}
