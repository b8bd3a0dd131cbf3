import { logAndNavigate } from "#www/foundations/navigation/log-and-navigate.ts";

/** Only a fresh page shows another user's data and nothing of the one before. */
export const reloadOnUserChanged = (sourceMethod: string): void =>
  logAndNavigate({ sourceMethod, navigate: () => window.location.reload() });
