import { operator } from "#config/operator.ts";

/** The organisation of a user without a workspace. */
export const defaultOrgId: number = operator.defaultOrgId;
