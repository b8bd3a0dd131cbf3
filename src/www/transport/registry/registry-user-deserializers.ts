/*
 * Turns user records of the registry into the records and credentials that the app uses. The
 * answer is first told apart by the presence of `user`; a known user then has the lists of
 * employees and organizations turned into maps by organization id, with 0 standing in for a
 * missing id.
 */
import type { RegistryEmployeeInfo, RegistryOrganization, RegistryUser } from "#shared/protocol/registry-records.ts";
import type { EmployeeInfo, UserOrganization, UserRecord } from "#www/chats/model/user-record.ts";
import type { Credentials } from "#www/transport/proxy/channel-service.ts";
import { addPresent } from "#www/transport/wire/omit-absent.ts";

const knownRestrictions: ReadonlySet<string | undefined> = new Set([
  "discovery_restriction_none",
  "discovery_restriction_kid_account",
]);

function readEmployeesInfo(list: readonly RegistryEmployeeInfo[]): Record<number, EmployeeInfo> {
  const byOrganization: Record<number, EmployeeInfo> = {};
  for (const { organization_id = 0, department, ...employee } of list) {
    // A repeated organization id overwrites the earlier entry, and a department without a name is
    // left out.
    byOrganization[organization_id] = {
      ...employee,
      organization_id,
      ...(department?.name && { department }),
    };
  }
  return byOrganization;
}

export function deserializeRegistryOrganizations(
  list: readonly RegistryOrganization[],
): Record<number, UserOrganization> {
  const byId: Record<number, UserOrganization> = {};
  for (const { organization_id = 0, public: isPublic = false, is_guest = false, disabled = false, ...rest } of list) {
    byId[organization_id] = { ...rest, organization_id, public: isPublic, is_guest, disabled };
  }
  return byId;
}

function readRestriction({ restriction }: NonNullable<RegistryUser["discovery_info"]>): string {
  // A restriction outside the known set reads as unknown, the same as an empty or absent one.
  return restriction && knownRestrictions.has(restriction) ? restriction : "discovery_restriction_unknown";
}

export function deserializeRegistryUser(user: RegistryUser): UserRecord {
  // The nested fields are taken out here so that `fields` does not carry their raw forms into the
  // result.
  const { employee_info, employees_info, discovery_info, organizations, ...fields } = user;
  // The list wins, even when empty. A single `employee_info` becomes a list of one, stored under
  // key 0 and never as admin.
  const employees = employees_info ?? (employee_info && [{ ...employee_info, is_admin: false, organization_id: 0 }]);
  return addPresent<UserRecord>(fields, {
    is_robot: Boolean(user.is_robot),
    public_name: user.public_name || user.display_name,
    employees_info: employees && readEmployeesInfo(employees),
    organizations: organizations && deserializeRegistryOrganizations(organizations),
    discovery_info: discovery_info && { restriction: readRestriction(discovery_info) },
  });
}

/** The answer for an anonymous user holds only who they are and the sign that proves it. */
export type UserResponse =
  | { user: RegistryUser; secret_sign?: Credentials["secretSign"] }
  | { user?: undefined; guid: string; sign: string; ts: number };

export function deserializeUserResponse(answer: UserResponse): Credentials {
  if (answer.user) return { user: deserializeRegistryUser(answer.user), secretSign: answer.secret_sign };
  const { guid, sign, ts } = answer;
  const user: UserRecord = { guid, version: 1, display_name: "anonymous", registration_status: "L" };
  return { user, secretSign: { sign, ts } };
}
