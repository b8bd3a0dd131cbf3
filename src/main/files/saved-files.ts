/*
 * Keeps a list of downloaded files in the settings and opens files from that list only.
 * rememberSavedFile puts a path at the front, and openSavedFile looks the request up, checks that
 * the file still exists, and then either opens it or, for endings that would run something, shows
 * it in its folder.
 */
import { stat } from "node:fs/promises";
import { basename, extname } from "node:path";
import { shell } from "electron";
import { mainLog } from "#main/log.ts";
import { getSetting, setSetting } from "#main/settings/settings.ts";
import { BaseAppError, wrapAsAppError } from "#shared/errors/base-app-error.ts";
import { AppFileNotFoundError } from "#shared/errors/file-errors.ts";

const settingsKey = "savedFiles";
const longestList = 1000;
/** Opening one of these would run it. */
const programs = new Set(
  [
    "appimage,application,app,appinstaller,appref-ms,appx,appxbundle,bat,chm,cmd,com,command,cpl,deb,desktop,diagcab,dmg",
    "exe,fileloc,gadget,hta,inetloc,inf,jar,jnlp,js,jse,library-ms,lnk,mobileconfig,mpkg,msc,msi,msix,msixbundle,msp,mst",
    "pif,pkg,prefpane,ps1,py,reg,rpm,run,scf,scpt,scptd,scr,sct,settingcontent-ms,sh,sys,terminal,tool,url,vb,vbe,vbs",
    "webloc,workflow,ws,wsc,wsf,wsh,xbap,xll",
  ]
    .join()
    .split(","),
);

export class AppFileOpeningError extends BaseAppError {}

/**
 * Unreadable or malformed settings count as an empty list, and entries that are not strings are
 * dropped.
 */
async function readList(): Promise<string[]> {
  const list = await getSetting(settingsKey).catch(() => undefined);
  return Array.isArray(list) ? list.filter(path => typeof path === "string") : [];
}

/** Two files that arrive together both get into the list. */
let lastWrite: Promise<void> = Promise.resolve();

/** Only what stands here opens later: a page cannot name any other file. */
export function rememberSavedFile(path: string): Promise<void> {
  // Each update reads the list only after the one before has written it. The catch keeps the chain
  // usable: a rejected lastWrite would make every later update skip its steps. Remembering b in
  // [a, b] gives [b, a], and beyond 1000 entries the oldest falls out.
  lastWrite = lastWrite
    .then(readList)
    .then(list => setSetting(settingsKey, [path, ...list.filter(known => known !== path)].slice(0, longestList)))
    .catch(error => mainLog.error("A saved file could not be remembered", (error as Error).message));
  return lastWrite;
}

async function checkExists(path: string): Promise<void> {
  try {
    await stat(path);
  } catch (error) {
    const { code, stack } = error as NodeJS.ErrnoException;
    // A file deleted or moved since gets its own error; other failures, such as denied access,
    // keep their code.
    if (code === "ENOENT") throw new AppFileNotFoundError(stack);
    throw wrapAsAppError(error, message => new AppFileOpeningError(message, { additional: { code } }, stack));
  }
}

export async function openSavedFile({ filename, reveal }: { filename: string; reveal: boolean }): Promise<undefined> {
  // A bare name matches too; among namesakes in different folders the newest wins, as it stands
  // first.
  const path = (await readList()).find(known => known === filename || basename(known) === filename);
  if (path === undefined) throw new AppFileNotFoundError();
  await checkExists(path);
  // "plan.pdf.EXE" gives "exe": only the last ending counts, in lower case.
  if (reveal || programs.has(extname(path).slice(1).toLowerCase())) {
    mainLog.debug("Reveal file");
    shell.showItemInFolder(path);
    return undefined;
  }
  mainLog.debug("Open file", path);
  const failure = await shell.openPath(path);
  // openPath does not reject on failure but resolves to a message.
  if (failure) throw new AppFileOpeningError(failure);
  return undefined;
}
