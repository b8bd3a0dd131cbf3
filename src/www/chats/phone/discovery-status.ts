/*
 * Translates the registry's answer about phone discovery into the status that screens use, with
 * the account that the phone leads to. `toDiscoveryStatus` picks the status and hands the registry
 * user to `toAccount`, which renames its fields and turns an avatar id into an address.
 */
import type { RegistryUser } from "#shared/protocol/registry-records.ts";
import { getAvatarUrl } from "#www/chats/model/avatar-url.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { DiscoveryAnswer } from "#www/transport/registry/account-methods.ts";
import { isRegistryErrorCode } from "#www/transport/registry/registry-error.ts";

export interface DiscoveryAccount {
  avatarUrl: string | undefined;
  email: string | undefined;
  login: string | undefined;
  name: string | undefined;
  phone: string | undefined;
}

/** Whether others find this account by its phone number. */
export interface PhoneDiscoveryStatus {
  status: "not_bound" | "bound_to_current" | "bound_to_another";
  /** The one that the phone leads to. */
  account?: DiscoveryAccount;
}

const toAccount = (user: RegistryUser & { login?: string }): DiscoveryAccount => ({
  avatarUrl: user.avatar_id ? getAvatarUrl(appConfig, user.avatar_id) : undefined,
  email: user.email,
  login: user.login,
  name: user.display_name,
  phone: user.phone,
});

export function toDiscoveryStatus({ state, user }: DiscoveryAnswer): PhoneDiscoveryStatus {
  // Being bound to the current account counts only when the answer names the user:
  // `bound_to_current` without one becomes `not_bound`.
  if (state === "not_bound" || (state === "bound_to_current" && !user)) {
    return { status: "not_bound" };
  }
  // A state other than the two known ones reads as `bound_to_another`, with an account only if a
  // user came along.
  return user
    ? { status: state === "bound_to_current" ? state : "bound_to_another", account: toAccount(user) }
    : { status: "bound_to_another" };
}

/** The phone leads to another account already; only `rebindDiscovery` takes it from there. */
export const isDiscoveryConflict = (error: unknown): boolean => isRegistryErrorCode(error, "discovery_already_bound");
