/*
 * Asks for consent to the licence and remembers it through a marker file in the user data folder.
 * With the marker or the environment setting in place no dialog appears. A refusal comes out as a
 * rejection, which the caller has to handle.
 */
import { closeSync, existsSync, openSync } from "node:fs";
import { join } from "node:path";
import { dialog, shell } from "electron";
import { envStore } from "#main/environment/env-store.ts";
import { getMainLanguage, mainI18n } from "#main/i18n.ts";
import { mainLog } from "#main/log.ts";
import { userDataFolder } from "#main/user-data-folder.ts";

const markerPath = join(userDataFolder, ".licenseAccepted");
const agreementPages = {
  ru: "https://messenger.test/ru/legal/desktop_software_agreement/",
  other: "https://messenger.test/legal/desktop_software_agreement/",
};

export async function showAgreementDialog(): Promise<void> {
  mainLog.info("show accept license message box");
  const { response } = await dialog.showMessageBox({
    buttons: [mainI18n("common.show"), mainI18n("common.agree"), mainI18n("common.cancel")],
    defaultId: 0,
    cancelId: 2,
    title: mainI18n("common.tamrix"),
    message: mainI18n("common.license_agreement"),
  });
  // The answer is the button's index: 0 shows the text, 1 agrees, 2 cancels, and closing the
  // dialog counts as 2.
  if (response === 0) {
    await shell.openExternal(getMainLanguage() === "ru" ? agreementPages.ru : agreementPages.other).catch(() => {});
    // Reading is no answer yet, so the question comes again, even if the page could not be opened.
    return showAgreementDialog();
  }
  if (response !== 1) throw new Error("Unknown button on license dialog");
  try {
    // Only the existence of the file counts, so nothing is written into it; "wx" refuses to open
    // one that is already there.
    closeSync(openSync(markerPath, "wx"));
  } catch (error) {
    // Consent given now holds for this run even when the marker cannot be created.
    mainLog.warn("Could not keep the accepted agreement", (error as Error).message);
  }
}

export async function ensureAgreement(): Promise<void> {
  mainLog.info("get license agreement");
  if (existsSync(markerPath) || envStore.get("MESSENGER_SKIP_LICENSE_AGREEMENT", false)) return;
  await showAgreementDialog();
}
