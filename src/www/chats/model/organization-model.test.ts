/*
 * Checks which organisation a chat belongs to, who counts as a colleague and which registration
 * status wins. The membership table tries chats with and without organisation ids against public
 * and private organisations.
 */
import { describe, expect, it } from "vitest";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { getLowestRegistrationStatus, isColleague, isInOrganization } from "./organization-model.ts";
import type { UserOrganization } from "./user-record.ts";

describe("organisations", () => {
  // Organisation 50 is public by this set and the default one by rule; 7 and 9 are private. A chat
  // without ids therefore shows in the first two only, and a chat of 50 also shows in the default
  // one.
  const publicOrgIds = new Set([50]);
  it.each([
    { ids: undefined, orgId: defaultOrgId, expected: true },
    { ids: undefined, orgId: 50, expected: true },
    { ids: undefined, orgId: 7, expected: false },
    { ids: [7], orgId: 7, expected: true },
    { ids: [7], orgId: defaultOrgId, expected: false },
    { ids: [50], orgId: defaultOrgId, expected: true },
    { ids: [7, 9], orgId: 9, expected: true },
  ])("chat of $ids in organisation $orgId: $expected", ({ ids, orgId, expected }) => {
    expect(isInOrganization({ chat: { organization_ids: ids }, orgId, publicOrgIds })).toBe(expected);
  });

  it("takes for colleagues only those who work in one organisation", () => {
    const organization = (id: number, is_guest = false): UserOrganization => ({
      organization_id: id,
      is_guest,
      disabled: false,
      public: false,
    });
    // The current user works in 7 but is only a guest in 8, so an employee of 8 is no colleague,
    // although that employee is no guest there.
    const me = { guid: "me", organizations: { 7: organization(7), 8: organization(8, true) } };
    const employee = (id: number, fields = {}) => ({
      guid: "ann",
      employees_info: { [id]: { organization_id: id, ...fields } },
    });
    expect(isColleague(employee(7), me)).toBe(true);
    expect(isColleague(employee(7, { deleted: true }), me)).toBe(false);
    expect(isColleague(employee(7, { is_guest: true }), me)).toBe(false);
    expect(isColleague(employee(8), me)).toBe(false);
  });

  it("acts under the lowest status", () => {
    // The undefined entry has to be dropped before ranking, as it has no rank to compare.
    expect(getLowestRegistrationStatus(["U", undefined, "L", "Lu"])).toBe("L");
    expect(getLowestRegistrationStatus([])).toBeUndefined();
  });
});
