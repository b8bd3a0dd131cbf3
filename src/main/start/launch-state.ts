/** What arrives before the main window exists, and who is signed in. */
export const launchState: {
  authorization: string | undefined;
  pendingDeepLink: string | undefined;
  announcedUpdate: unknown;
  /** The main window, or the way to it, has been opened once, so it may be opened again. */
  isStarted: boolean;
} = { authorization: undefined, pendingDeepLink: undefined, announcedUpdate: undefined, isStarted: false };
