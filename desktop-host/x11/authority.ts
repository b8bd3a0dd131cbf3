/*
 * Reads the X authority file entry by entry and returns the first fitting cookie, or an empty one
 * if the file is unreadable or has none.
 */
import { readFileSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

const cookieName = "MIT-MAGIC-COOKIE-1";

/** The cookie that the display asks of its clients; displays of one's own often ask for none. */
export function readCookie(display: string): { name: string; data: Buffer } {
  const none = { name: "", data: Buffer.alloc(0) };
  let file: Buffer;
  try {
    file = readFileSync(process.env.XAUTHORITY ?? join(homedir(), ".Xauthority"));
  } catch {
    return none;
  }
  let position = 0;
  // A field is a big-endian 16-bit length and that many bytes; position ends up behind both.
  const next = () => {
    const length = file.readUInt16BE(position);
    position += 2 + length;
    return file.subarray(position - length, position);
  };
  while (position < file.length) {
    // Steps over the address family, and the next() below over the address.
    position += 2;
    next();
    const number = next().toString();
    const name = next().toString();
    const data = next();
    // An entry with an empty number serves any display.
    if (name === cookieName && (number === display || number === "")) return { name, data };
  }
  return none;
}
