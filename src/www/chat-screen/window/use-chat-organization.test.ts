import { beforeEach, expect, test, vi } from "vitest";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { currentOrgIdActions } from "#www/state/slices/current-org-id.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { groupId, makeChat, me } from "#www/state/test-support/records.ts";
import { getOrganizationToFollow } from "./use-chat-organization.ts";

vi.mock("#www/foundations/flags/static-flags.ts", async original => ({
  ...(await original<object>()),
  getStaticFlag: (name: string) => name === "enableWorkplace",
}));

const [work, club, square] = [7, 8, 9];
const organization = (organization_id: number, isPublic = false) => ({
  organization_id,
  public: isPublic,
  is_guest: false,
  disabled: false,
});

let store: ReturnType<typeof createAppStore>;

beforeEach(() => {
  store = createAppStore({ authId: me });
  setAppStore(store);
  const organizations = {
    [defaultOrgId]: organization(defaultOrgId),
    [work]: organization(work),
    [club]: organization(club),
    [square]: organization(square, true),
  };
  store.dispatch(usersActions.updateUsers({ user: { guid: me, version: 1, organizations } as never }));
});

test.each([
  ["is at home where the user is", work, [work, club], undefined],
  ["takes the user along", work, [club], club],
  ["lies in the open, as the user does", square, [square], undefined],
])("a chat %s", (_, current, organization_ids, expected) => {
  store.dispatch(currentOrgIdActions.set(current));
  store.dispatch(chatsActions.addChat(makeChat(groupId, { organization_ids })));
  expect(getOrganizationToFollow(store.getState(), groupId)).toBe(expected);
});
