import type { RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import type { WireUserStatus } from "#shared/protocol/wire-user.ts";

export interface Person {
  guid: string;
  uid: string;
  /** Short name: picks the person on the account page and in test tokens. */
  login: string;
  version: number;
  displayName: string;
  nickname?: string;
  avatarId?: string;
  email?: string;
  phone?: string;
  position?: string;
  department?: { id: number; name: string };
  admin?: boolean;
  robot?: { support?: boolean };
  registration: RegistrationStatus;
  onboarded?: boolean;
  discoverable?: boolean;
  status?: { timestamp: number; value: WireUserStatus };
  /** Microseconds. */
  lastSeen: number;
}
