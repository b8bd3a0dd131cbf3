import type { AxiosResponse } from "axios";
import { isDigitString, isString } from "#shared/values/values.ts";

const maxRetryAfter = 30000;
const spread = 0.3;

/** 500, 1500, 3500 ms and so on, give or take a third. */
export const getBackOffDelay = (retryNumber: number): number =>
  ((2 ** retryNumber - 1) / 2) * 1000 * (1 + spread * (2 * Math.random() - 1));

/** Milliseconds until the time that a limited answer names, if it names one. */
export function getRetryAfterDelay(response: AxiosResponse | undefined): number | undefined {
  const value: unknown = response?.headers["retry-after"];
  if (!isString(value)) return undefined;
  const delay = isDigitString(value) ? Number(value) * 1000 : Date.parse(value) - Date.now();
  return Number.isFinite(delay) ? Math.min(Math.max(delay, 0), maxRetryAfter) : undefined;
}
