/*
 * Answers requests of the client's own scheme with files from the folder of the main script, and
 * passes power events of the system on to a window. The scheme has to be registered before the
 * application is ready, the handler after that. A request passes the host check, the decoding, the
 * folder check and a fetch from disk; HTML pages then get their content policy. Whatever throws on
 * the way ends as a 500 answer.
 */
import { isAbsolute, relative, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { app, BrowserWindow, net, powerMonitor, protocol } from "electron";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { appDir } from "#main/platform.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";
import { PowerChannel } from "#shared/ipc.ts";
import { withPagePolicy } from "./page-policy.ts";

/** Before the application is ready: pages of the scheme get an origin of their own, with storage and fetch. */
export function registerAppScheme(): void {
  protocol.registerSchemesAsPrivileged([
    {
      scheme: mainConfig.protocolName,
      privileges: { standard: true, secure: true, supportFetchAPI: true, stream: true, codeCache: true },
    },
  ]);
}

/**
 * A malformed escape such as "%zz" makes decodeURIComponent throw; the path is then taken as it
 * came.
 */
function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
}

async function serve(request: Request): Promise<Response> {
  const { host, pathname } = new URL(request.url);
  if (host !== "files") {
    mainLog.warn(`Unknown host in protocol request: ${host}`);
    return new Response("Not Found", { status: 404, statusText: "Not Found" });
  }
  // Without the cut, "/index.html" would count as an absolute path and leave appDir. Decoding
  // comes before the folder check, so that "..%2F" is judged as "../".
  const path = resolve(appDir, decodePath(pathname).replace(/^\/+/, ""));
  const inside = relative(appDir, path);
  // Empty means the folder itself, ".." leads out of it, and an absolute result is what Windows
  // gives for another drive. A file whose own name begins with two dots is refused as well.
  if (inside === "" || inside.startsWith("..") || isAbsolute(inside)) {
    mainLog.error(
      toBaseAppError(`Blocked directory traversal attempt: ${path}`, {
        sourceMethod: "registerAppFileProtocol",
        message: "Directory traversal detected",
      }),
    );
    return new Response("Access denied", { status: 400, headers: { "content-type": "text/html" } });
  }
  // A missing file makes this reject, which handleAppRequest turns into a 500.
  const response = await net.fetch(pathToFileURL(path).toString(), { signal: request.signal });
  return inside.endsWith(".html") ? withPagePolicy(inside, response) : response;
}

export async function handleAppRequest(request: Request): Promise<Response> {
  try {
    // The await matters: a promise returned without it would reject past this catch.
    return await serve(request);
  } catch (error) {
    mainLog.error(
      toBaseAppError(error, {
        sourceMethod: "registerAppFileProtocol",
        message: `Protocol handler error: ${(error as Error).message}`,
      }),
    );
    return new Response("Internal server error", { status: 500, headers: { "content-type": "text/plain" } });
  }
}

export function registerAppFileProtocol(): void {
  mainLog.info("Registering app protocol handler");
  protocol.handle(mainConfig.protocolName, handleAppRequest);
  if (!app.isDefaultProtocolClient(mainConfig.protocolName)) {
    app.setAsDefaultProtocolClient(mainConfig.protocolName);
  }
  // The window is looked up at each event, so one opened later is reached too; with no window open
  // the event is dropped.
  const forward = (channel: string) => () => BrowserWindow.getAllWindows()[0]?.webContents.send(channel);
  powerMonitor.on("suspend", forward(PowerChannel.SUSPEND));
  powerMonitor.on("resume", forward(PowerChannel.RESUME));
  powerMonitor.on("lock-screen", forward(PowerChannel.LOCK));
  powerMonitor.on("unlock-screen", forward(PowerChannel.UNLOCK));
}
