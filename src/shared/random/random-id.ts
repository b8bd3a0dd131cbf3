export const uuidTemplate = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";

// Asking for random bytes costs far more than the bytes: they are fetched in stock.
const stock = new Uint8Array(1024);
let taken = stock.length;

function takeRandomByte(): number {
  if (taken === stock.length) {
    crypto.getRandomValues(stock);
    taken = 0;
  }
  taken += 1;
  return stock[taken - 1] ?? 0;
}

/** Fills each x with a hexadecimal digit and each y with the variant digit of a UUID. */
export function generateRandomId(template = "xxxx-xxxx-xxxx-xxxx"): string {
  return template.replace(/[xy]/g, letter => {
    const digit = takeRandomByte() & 15;
    return (letter === "x" ? digit : (digit & 3) | 8).toString(16);
  });
}

export const generateUuid = (): string => generateRandomId(uuidTemplate);

export const generateMessageId = (): string => generateRandomId("xxxxxxxx-xxxx-xxxx-xxxxxxxx");
