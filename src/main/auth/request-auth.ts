import { type Session, session } from "electron";
import { mainConfig } from "#main/main-config.ts";
import { authorizedHosts, fileHosts, operatorHosts } from "./operator-hosts.ts";

const corsHeader = /^access-control-/i;

/**
 * The token never enters a page: it joins requests on their way out, for the operator's own hosts only. Their answers
 * are opened to our pages, whose scheme a server of the operator need not know.
 */
export function installRequestAuth(getAuthorization: () => string | undefined): void {
  const authorized = authorizedHosts();
  const authorizedForPictures = fileHosts();
  const hosts = new Set(operatorHosts());
  const { webRequest }: Session = session.defaultSession;
  const askedHeaders = new Map<number, string>();
  const isSecure = (url: URL) => url.protocol === "https:" || url.protocol === "wss:";

  webRequest.onBeforeSendHeaders((details, callback) => {
    const url = new URL(details.url);
    const requestHeaders = { ...details.requestHeaders };
    const authorization = getAuthorization();
    // Strangers choose where the picture of a preview leads: nowhere but to files does it speak for the user.
    const isPicture = details.resourceType === "image" || details.resourceType === "media";
    const mayKnow = (isPicture ? authorizedForPictures : authorized).has(url.host);
    if (authorization && isSecure(url) && mayKnow) requestHeaders.Authorization = authorization;
    else if (requestHeaders.Authorization === authorization) delete requestHeaders.Authorization;
    const asked = requestHeaders["Access-Control-Request-Headers"];
    if (details.method === "OPTIONS" && asked) askedHeaders.set(details.id, asked);
    callback({ requestHeaders });
  });

  webRequest.onHeadersReceived((details, callback) => {
    const url = new URL(details.url);
    if (!isSecure(url) || !hosts.has(url.host)) return callback({});
    const asked = askedHeaders.get(details.id);
    askedHeaders.delete(details.id);
    const kept = Object.entries(details.responseHeaders ?? {}).filter(([name]) => !corsHeader.test(name));
    callback({
      responseHeaders: {
        ...Object.fromEntries(kept),
        "Access-Control-Allow-Origin": [`${mainConfig.protocolName}://files`],
        "Access-Control-Allow-Credentials": ["true"],
        "Access-Control-Expose-Headers": ["*"],
        ...(asked !== undefined && {
          "Access-Control-Allow-Headers": [asked],
          "Access-Control-Allow-Methods": ["GET, POST, PUT, DELETE, HEAD"],
        }),
      },
      ...(asked !== undefined && { statusLine: "HTTP/1.1 200 OK" }),
    });
  });
}
