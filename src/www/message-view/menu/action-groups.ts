import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";

export interface ActionLook {
  readonly textKey: string;
  readonly icon: IconId;
  readonly destructive?: boolean;
  /** Can only be done while the backend answers. */
  readonly needsConnection?: boolean;
}

/** The actions that pass, in their groups; groups without one are left out. */
export const filterGroups = <Action>(
  groups: readonly (readonly Action[])[],
  isShown: (action: Action) => boolean,
): Action[][] => groups.map(group => group.filter(isShown)).filter(group => group.length > 0);
