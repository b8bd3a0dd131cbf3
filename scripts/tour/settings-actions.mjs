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

/** A running browser removes files at any time. */
function readIfThere(path) {
  try {
    return readFileSync(path);
  } catch (error) {
    if (error.code === "ENOENT") return Buffer.alloc(0);
    throw error;
  }
}

/** Looks through every file of a folder, in both forms in which a browser writes text. */
export const isOnDisk = (folder, text) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter(entry => entry.isFile())
    .some(({ parentPath, name }) => {
      const content = readIfThere(join(parentPath, name));
      return content.includes(text) || content.includes(Buffer.from(text, "utf16le"));
    });
