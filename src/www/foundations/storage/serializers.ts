/**
 * Turns values into text and back, where undefined stands for nothing to write or nothing
 * readable.
 */
export interface Serializer<T> {
  serialize(value: T): string | undefined;
  deserialize(text: string): T | undefined;
}

export const IdentitySerializer: Serializer<string> = {
  serialize: value => value,
  deserialize: text => text,
};

/** For values that travel in addresses. What cannot be read gives nothing. */
export const Base64JsonSerializer: Serializer<unknown> = {
  serialize(value) {
    // Falsy values such as 0 or false give nothing too.
    if (!value) return undefined;
    try {
      // btoa takes no character above 255, so the JSON goes through UTF-8 bytes first: "é" becomes
      // two.
      const bytes = new TextEncoder().encode(JSON.stringify(value));
      return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(""));
    } catch {
      return undefined;
    }
  },
  deserialize(text) {
    if (!text) return undefined;
    try {
      const bytes = Uint8Array.from(atob(text), character => character.charCodeAt(0));
      return JSON.parse(new TextDecoder("utf-8", { fatal: true }).decode(bytes));
    } catch {
      return undefined;
    }
  },
};
