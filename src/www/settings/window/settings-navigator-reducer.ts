/*
 * Computes the next settings page from the current one and an open or back action, without side
 * effects. The history grows only on a move from one subpage to another, and opening a section
 * empties it.
 */
import {
  getParentSection,
  isSettingsSection,
  type SettingsPageId,
} from "#www/settings/navigation/settings-page-ids.ts";

interface VisitedPage {
  pageId: SettingsPageId;
  params: object | undefined;
}

export interface SettingsNavigationState {
  currentPageId: SettingsPageId;
  params: object | undefined;
  /** Subpages that were left for another subpage, oldest first. */
  nestedPageHistory: readonly VisitedPage[];
}

export type SettingsNavigationAction =
  { type: "openPage"; pageId: SettingsPageId; params?: object | undefined } | { type: "back" };

export function settingsNavigatorReducer(
  state: SettingsNavigationState,
  action: SettingsNavigationAction,
): SettingsNavigationState {
  const { currentPageId, params, nestedPageHistory } = state;
  if (action.type === "back") {
    // Undefined when the history is empty: back then goes to the parent section without
    // parameters.
    const last = nestedPageHistory.at(-1);
    return {
      currentPageId: last?.pageId ?? getParentSection(currentPageId),
      params: last?.params,
      nestedPageHistory: nestedPageHistory.slice(0, -1),
    };
  }
  const next = { currentPageId: action.pageId, params: action.params };
  if (isSettingsSection(action.pageId)) return { ...next, nestedPageHistory: [] };
  // Parameters are compared by reference, so an equal but new object counts as another visit.
  if (action.pageId === currentPageId && action.params === params) return state;
  // A section is not recorded, since back from the first subpage leads to that subpage's own
  // parent.
  const left = isSettingsSection(currentPageId) ? [] : [...nestedPageHistory, { pageId: currentPageId, params }];
  return { ...next, nestedPageHistory: left };
}
