import { Display } from "./display.ts";

let current: Display | undefined;

/** Opened once, before the application is ready, so that what follows need not wait for it. */
export async function openDisplay(): Promise<void> {
  current = await Display.open();
}

export const getDisplay = (): Display | undefined => current;
