/*
 * Shows list items, separators and a virtual list for the component page. The items have fixed
 * props, with one long name to try out how text fits. The virtual list gets far more rows than its
 * box has room for, so it must scroll.
 */
import { Divider } from "#www/uikit/design/divider/divider.tsx";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { CounterBadge } from "#www/uikit/kit/badge/badge.tsx";
import { EntityBlock } from "#www/uikit/kit/entity-block/entity-block.tsx";
import { ListItem } from "#www/uikit/kit/list-item/list-item.tsx";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import { longName, press } from "./states.tsx";

/**
 * The numbers 0 to 499 serve as items and as their own keys, which makes the keys unique. Rows
 * show index + 1, so the names run from "Person 1" to "Person 500".
 */
const people = Array.from({ length: 500 }, (_, index) => index);
/**
 * Used both for the height reported to the list and for the height of the drawn row; the two must
 * agree, or rows would not fit their places. At 40 each, the box of 200 has room for five.
 */
const rowHeight = 40;

export const ListSections = {
  "List items": () => (
    <>
      <ListItem text="Account" iconId="profile-outline" tabIndex={0} onClick={press} ARIARole="button" />
      <ListItem
        text={longName}
        description="24 members, 6 online"
        leftAddon={<Avatar size="s" monogram="ML" backgroundColor="#b8d56a" textColor="#000" view="rounded" />}
        rightAddon={<CounterBadge count={3} />}
        tabIndex={0}
        onClick={press}
        ARIARole="button"
      />
      <ListItem text="Language" description="English" secondaryText />
      <ListSeparator padded />
      <ListItem text="Sign out" iconId="sign-out-outline" alert tabIndex={0} onClick={press} ARIARole="button" />
      <ListItem text="Not available here" disabled onClick={press} ARIARole="button" tabIndex={0} />
      <Divider />
      <EntityBlock
        contentStartPadding="s"
        leftAddon={<Avatar size="xs" monogram="AD" backgroundColor="#9ce5fc" textColor="#000" />}
      >
        Aylin Demir
      </EntityBlock>
    </>
  ),
  "Virtual list": () => (
    <div style={{ blockSize: 200 }}>
      <VirtualList
        items={people}
        getKey={person => person}
        getRowHeight={() => rowHeight}
        tabIndex={0}
        ARIARole="group"
        ARIALabel="People"
        renderRow={({ index }) => (
          <EntityBlock ARIARole="listitem" height={rowHeight}>{`Person ${index + 1}`}</EntityBlock>
        )}
      />
    </div>
  ),
};
