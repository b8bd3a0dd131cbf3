export const uuidTemplate = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";

/** Fills each x with a hexadecimal digit and each y with the variant digit of a UUID. */
export function generateRandomId(template = "xxxx-xxxx-xxxx-xxxx"): string {
  const bytes = crypto.getRandomValues(new Uint8Array(template.length));
  return template.replace(/[xy]/g, (letter, index: number) => {
    const digit = (bytes[index] ?? 0) & 15;
    return (letter === "x" ? digit : (digit & 3) | 8).toString(16);
  });
}

export const generateUuid = (): string => generateRandomId(uuidTemplate);

export const generateMessageId = (): string => generateRandomId("xxxxxxxx-xxxx-xxxx-xxxxxxxx");
