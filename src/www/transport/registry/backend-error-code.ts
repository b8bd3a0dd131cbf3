/**
 * Backend error codes under readable names, typed as exact strings.
 */
export const BackendErrorCode = {
  BAD_CSRF_TOKEN: "bad_csrf_token",
  TEAM_AUTH_IS_FORBIDDEN: "team_auth_is_forbidden",
} as const;
