/**
 * Reads and writes cookies through document.cookie, with values percent-encoded on the way in and
 * decoded on the way out.
 */
type CookieAttributes = Readonly<Record<string, string | number | true | Date>>;

export function getCookie(name: string): string | undefined {
  // The "=" keeps a name from matching a longer one that begins with it.
  const entry = document.cookie.split("; ").find(each => each.startsWith(`${name}=`));
  return entry === undefined ? undefined : decodeURIComponent(entry.slice(name.length + 1));
}

export function setCookie(name: string, value: string, attributes: CookieAttributes = {}): void {
  const all: CookieAttributes = { path: "/", ...attributes };
  const written = Object.entries(all).map(([key, attribute]) => {
    // A flag is written as its bare name: secure: true gives "secure", while "max-age": 60 gives
    // "max-age=60".
    if (attribute === true) return key;
    return `${key}=${attribute instanceof Date ? attribute.toUTCString() : attribute}`;
  });
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store is not there in every page
  document.cookie = [`${encodeURIComponent(name)}=${encodeURIComponent(value)}`, ...written].join("; ");
}

/**
 * A negative age expires the cookie at once. It works on path "/", so one set under another path
 * stays.
 */
export const removeCookie = (name: string): void => setCookie(name, "", { "max-age": -1 });

/** The operator's id of a visitor. */
export const getZwuidCookie = (): string | undefined => getCookie("tamrixuid");

export const areCookiesEnabled = (): boolean => navigator.cookieEnabled;
