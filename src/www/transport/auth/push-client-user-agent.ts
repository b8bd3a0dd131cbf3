/** Pages that name themselves to the push service; others are known by their browser. */
const customUserAgentPages: ReadonlySet<string | undefined> = new Set(["desktop", "desktop-internal"]);

export const getPushClientUserAgent = (page?: string, version = ""): string =>
  customUserAgentPages.has(page) ? `chats/${version}` : navigator.userAgent;
