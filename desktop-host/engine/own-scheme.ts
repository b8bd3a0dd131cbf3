/** The engine knows no scheme of ours: inside it, `scheme://files/…` is `https://files/…`. Nothing else of the host knows that. */
export const engineOrigin = "https://files";

let ownScheme = "";

export function setOwnScheme(scheme: string): void {
  ownScheme = scheme;
}

export function toEngineUrl(url: string): string {
  const prefix = `${ownScheme}://files/`;
  return ownScheme && url.startsWith(prefix) ? `${engineOrigin}/${url.slice(prefix.length)}` : url;
}

export function toEngineOrigin(origin: string): string {
  return ownScheme && origin === `${ownScheme}://files` ? engineOrigin : origin;
}

export function fromEngineUrl(url: string): string {
  return ownScheme && url.startsWith(`${engineOrigin}/`)
    ? `${ownScheme}://files${url.slice(engineOrigin.length)}`
    : url;
}

export function isOwnUrl(url: string): boolean {
  return ownScheme !== "" && url.startsWith(`${ownScheme}:`);
}
