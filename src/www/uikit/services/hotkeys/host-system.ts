/**
 * Read once at load; the optional chain lets the module load where there is no navigator.
 */
export const isMacOs = /mac/i.test(globalThis.navigator?.platform ?? "");
