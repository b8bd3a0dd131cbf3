import { logAndNavigate } from "#www/foundations/navigation/log-and-navigate.ts";

/** Only a fresh page shows another user's data and nothing of the one before. */
export const reloadOnUserChanged = (source: string): void =>
  logAndNavigate({
    sourceMethod: "reloadOnUserChanged",
    additional: { source },
    navigate: () => window.location.reload(),
  });
