import { join } from "node:path";
import { format } from "node:util";
import type { BrowserWindow } from "electron";
import log from "electron-log/node.js";
import { BaseAppError } from "#shared/errors/base-app-error.ts";
import { userDataFolder } from "./user-data-folder.ts";

type Write = (first: unknown, ...values: unknown[]) => void;
export interface MainLog {
  debug: Write;
  verbose: Write;
  info: Write;
  warn: Write;
  error: Write;
  scope(name: string): MainLog;
}

const secrets = /(access_token=|"?authorization"?:\s*"?)[^&"'\s]+(\s+[^&"'\s]+)?|\bOAuth(Team)? [\w.-]+/gi;
const isVerbose = process.argv.includes("--verbose") || Boolean(process.env.DEBUG);

/** Whatever a caller passes, no secret reaches a file or the console. */
function toText(value: unknown): string {
  if (value instanceof BaseAppError)
    return `${value.message} ${format("%o", value.loggerFields)}\n${value.stack ?? ""}`;
  return typeof value === "string" ? value : format("%o", value);
}

function createLog(logger: Pick<typeof log, "debug" | "verbose" | "info" | "warn" | "error">, scope = ""): MainLog {
  const writer =
    (level: "debug" | "verbose" | "info" | "warn" | "error"): Write =>
    (first, ...values) => {
      const text = typeof first === "string" ? format(first, ...values) : [first, ...values].map(toText).join(" ");
      logger[level](scope + text.replace(secrets, "[secret]"));
    };
  return {
    debug: writer("debug"),
    verbose: writer("verbose"),
    info: writer("info"),
    warn: writer("warn"),
    error: writer("error"),
    scope: name => createLog(logger, `${scope}(${name}) `),
  };
}

function prepare(logger: typeof log, fileName: string): typeof log {
  // Else it looks for a package beside the folder of the start, and writes nothing where there is none.
  logger.transports.file.setAppName("messenger");
  logger.transports.file.resolvePathFn = () => join(userDataFolder, "logs", fileName);
  logger.transports.file.level = isVerbose ? "silly" : "info";
  logger.transports.console.level = isVerbose ? "silly" : false;
  return logger;
}

export const mainLog = createLog(prepare(log, "main.log"));

/** A log with a file of its own. */
export const createNamedLog = (name: string, fileName: string): MainLog =>
  createLog(prepare(log.create({ logId: name }), fileName));

/** Takes in what a window's page prints as an error. */
export function registerWindowLog(name: string, { webContents }: Pick<BrowserWindow, "webContents">): void {
  const windowLog = mainLog.scope(name);
  webContents.on("console-message", ({ level, message }) => {
    if (level === "error") windowLog.warn(message);
  });
}
