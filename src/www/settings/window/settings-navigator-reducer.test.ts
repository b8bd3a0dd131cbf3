/*
 * Checks the settings navigation reducer without any rendering, by replaying actions from the
 * account section and looking at the resulting state.
 */
import { expect, test } from "vitest";
import type { SettingsPageId } from "#www/settings/navigation/settings-page-ids.ts";
import {
  type SettingsNavigationAction,
  type SettingsNavigationState,
  settingsNavigatorReducer,
} from "./settings-navigator-reducer.ts";

const open = (pageId: SettingsPageId, params?: object): SettingsNavigationAction => ({
  type: "openPage",
  pageId,
  params,
});
const back: SettingsNavigationAction = { type: "back" };
/**
 * Each state is fed into the next action. The start is a section, so the first subpage opened adds
 * nothing to the history.
 */
const walk = (...actions: SettingsNavigationAction[]): SettingsNavigationState =>
  actions.reduce(settingsNavigatorReducer, { currentPageId: "account", params: undefined, nestedPageHistory: [] });

test("back leads through the subpages with their parameters, and then to the section", () => {
  const folder = { folderId: "1" };
  // Leaving edit-folder for another subpage records it, so the first back restores it with its
  // parameters. The second finds the history empty and goes to the parent section, folders.
  const visit = [open("folders"), open("edit-folder", folder), open("add-chats-to-folder"), back];
  expect(walk(...visit)).toMatchObject({ currentPageId: "edit-folder", params: folder });
  expect(walk(...visit, back)).toMatchObject({ currentPageId: "folders", params: undefined });
});

test("a section forgets the way, and the page that is open already is not opened twice", () => {
  expect(walk(open("blacklist"), open("hotkeys"), open("help"), open("support")).nestedPageHistory).toEqual([]);
  const folder = { folderId: "1" };
  const state = walk(open("edit-folder", folder));
  // `toBe` asks for the very same state object, which holds because both opens pass the same
  // `folder` reference.
  expect(settingsNavigatorReducer(state, open("edit-folder", folder))).toBe(state);
});
