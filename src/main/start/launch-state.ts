/** What arrives before the main window exists, and who is signed in. */
export const launchState: {
  authorization: string | undefined;
  pendingDeepLink: string | undefined;
  announcedUpdate: unknown;
} = { authorization: undefined, pendingDeepLink: undefined, announcedUpdate: undefined };
