import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

export async function openSettings(page, section) {
  await page.keyboard.press("Control+,");
  await page.getByRole("tab", { name: section }).click();
}

export const isDark = page => page.evaluate(() => getComputedStyle(document.documentElement).colorScheme === "dark");

/** Without a key ring nothing secret is stored, and a restart asks who is there. */
export const signInAgain = (client, name) =>
  Promise.race([client.mainWindow(), client.signIn(name).then(() => client.mainWindow())]);

/** Looks through every file of a folder, in both forms in which a browser writes text. */
export const isOnDisk = (folder, text) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter(entry => entry.isFile())
    .some(({ parentPath, name }) => {
      const content = readFileSync(join(parentPath, name));
      return content.includes(text) || content.includes(Buffer.from(text, "utf16le"));
    });
