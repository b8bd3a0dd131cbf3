export const noop = (): void => {};

export const isDefined = <T>(value: T | undefined): value is T => value !== undefined;
export const isString = (value: unknown): value is string => typeof value === "string";
export const isBoolean = (value: unknown): value is boolean => typeof value === "boolean";
export const isNumberNotNaN = (value: unknown): value is number => typeof value === "number" && !Number.isNaN(value);
export const isObject = (value: unknown): value is object => typeof value === "object" && value !== null;
export const isBlob = (value: unknown): value is Blob => typeof Blob !== "undefined" && value instanceof Blob;
export const isDigitString = (text: string): boolean => /^\d+$/.test(text);
export const isHttpErrorStatus = (status: number): boolean => status >= 400 && status < 600;
export const isNetworkFailureResponse = (response: { status?: number } | undefined): boolean => response?.status === 0;

/** For texts that passed through code which writes missing values as words. */
export const isPresentString = (value: string | null | undefined): value is string =>
  Boolean(value) && value !== "undefined" && value !== "null";

export function assertDefined<T>(value: T | undefined, message: string): asserts value is T {
  if (value === undefined) throw new Error(message);
}

/** For the default branch of a choice over a closed set: the compiler refuses a forgotten case. */
export const unreachableCase = <T>(_value: never, fallback: T): T => fallback;

export const maxOrZero = (a = 0, b = 0): number => Math.max(a, b);

export function safeJsonParse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
