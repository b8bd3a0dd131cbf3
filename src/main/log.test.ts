/*
 * Checks against a real file in a temporary folder that the log is written there and that a token
 * is masked in text, headers and errors.
 */
import { mkdtempSync, readFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test, vi } from "vitest";

const folder = mkdtempSync(join(tmpdir(), "log-"));
vi.mock("./user-data-folder.ts", () => ({ userDataFolder: folder }));

test("writes its file wherever the client was started from, and no secret into it", async () => {
  // A desktop starts its programs in the user's home, far from the package.
  vi.spyOn(process, "cwd").mockReturnValue(folder);
  // Imported only here because log.ts prepares its file while loading; by now the folder exists
  // and the working directory is replaced.
  const { mainLog } = await import("./log.ts");
  const secret = "y0_Ag-AA.x";
  const headers = { Authorization: `OAuth ${secret}` };
  mainLog.info(`to zwchat://open-url#access_token=${secret}&state=S`, headers);
  // The token sits both in the message and in a nested property, which is printed as well.
  mainLog.error(Object.assign(new Error(`refused ${JSON.stringify(headers)}`), { config: { headers } }));
  const text = readFileSync(join(folder, "logs/main.log"), "utf8");
  expect(text).toContain("state=S");
  expect(text).toContain("refused");
  expect(text).not.toContain(secret);
});
