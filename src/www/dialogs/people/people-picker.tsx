/*
 * Lets several people be ticked in a searchable list. The choice belongs to the caller: a click
 * passes a new array to onChange, and the ticks change once it comes back as chosen. Those chosen
 * stay on top whatever is searched for.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { PeopleList } from "./people-list.tsx";

interface PeoplePickerProps {
  chosen: readonly UserRecord[];
  onChange: (chosen: readonly UserRecord[]) => void;
  /** Who cannot be chosen any more. */
  without?: readonly string[] | undefined;
}

/** Several people out of all that can be found. */
export function PeoplePicker({ chosen, onChange, without }: PeoplePickerProps) {
  // Compared by guid, because a search may bring the same person as another object.
  const isChosen = (user: UserRecord) => chosen.some(({ guid }) => guid === user.guid);
  // Builds a new array and leaves the given one untouched; a newly chosen person goes to the end.
  const toggle = (user: UserRecord) =>
    onChange(isChosen(user) ? chosen.filter(({ guid }) => guid !== user.guid) : [...chosen, user]);
  return (
    <PeopleList
      label={i18n("common.members")}
      first={chosen}
      without={without}
      renderPerson={user => (
        <UserListItem
          key={user.guid}
          guid={user.guid}
          name={getUserDisplayName(user)}
          selectable
          checkboxValue={isChosen(user)}
          onClick={() => toggle(user)}
        />
      )}
    />
  );
}
