/**
 * Chooses the layout of a user's row in a list, and its height, from the details there are to
 * show. The kind is worked out first and the height looked up by it, so the two cannot disagree.
 */
export interface UserListItemDetails {
  position?: string | undefined;
  organization?: string | undefined;
  markers?: readonly unknown[] | undefined;
  email?: string | undefined;
}

export type UserListItemKind = "base-lines-list-item" | "three-lines-list-item" | "four-lines-list-item";

/** From this number on the markers take a line of their own. */
const markersForExtraLine = 3;
const heights: Record<UserListItemKind, number> = {
  "base-lines-list-item": 57,
  "three-lines-list-item": 76,
  "four-lines-list-item": 96,
};

/**
 * Tests that the list exists, not that it has entries: an empty `markers` array counts.
 */
export const needsFourLineUserItem = ({ position, organization, markers }: UserListItemDetails): boolean =>
  !!position && !!organization && !!markers;

export const needsThreeLineUserItem = ({ position, organization, markers, email }: UserListItemDetails): boolean =>
  (!!position && !!organization) || (!!markers && (!!organization || !!position || !!email));

export function getUserListItemKind(item: UserListItemDetails): UserListItemKind {
  // This comes first and settles the kind by the email alone; position and organisation are not
  // looked at.
  if ((item.markers?.length ?? 0) >= markersForExtraLine) {
    return item.email ? "four-lines-list-item" : "three-lines-list-item";
  }
  // Whatever passes this test would also pass the three-line one, so it has to be asked first.
  if (needsFourLineUserItem(item)) {
    return "four-lines-list-item";
  }
  return needsThreeLineUserItem(item) ? "three-lines-list-item" : "base-lines-list-item";
}

export const getUserListItemHeight = (item: UserListItemDetails): number => heights[getUserListItemKind(item)];
