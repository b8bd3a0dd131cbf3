import { noop } from "#shared/values/values.ts";

export interface StorageAvailability {
  readonly notAvailable: boolean;
}

const testKey = "messenger:ls-availability-test";

function findStorage(page: { localStorage?: Storage }): Storage | undefined {
  try {
    return page.localStorage;
  } catch {
    return undefined;
  }
}

/** Tested by a real write, on the first question, and then fixed: a full or refusing storage counts as missing. */
export function storageAvailability(
  page: { localStorage?: Storage },
  logError: (error: unknown) => void = noop,
): StorageAvailability {
  const storage = findStorage(page);
  if (!storage) return { notAvailable: true };
  let answer: boolean | undefined;
  const test = () => {
    try {
      storage.setItem(testKey, "1");
      storage.removeItem(testKey);
      return false;
    } catch (error) {
      logError(error);
      return true;
    }
  };
  return {
    get notAvailable() {
      answer ??= test();
      return answer;
    },
  };
}
