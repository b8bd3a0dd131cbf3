import { Fragment, type ReactNode } from "react";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";

interface MenuGroupsProps<Action extends string> {
  readonly groups: readonly (readonly Action[])[];
  readonly renderItem: (action: Action) => ReactNode;
}

/** The items of a menu with a line between their groups. */
export const MenuGroups = <Action extends string>({ groups, renderItem }: MenuGroupsProps<Action>) =>
  groups.map((group, index) => (
    <Fragment key={group[0]}>
      {index > 0 && <ListSeparator padded />}
      {group.map(renderItem)}
    </Fragment>
  ));
