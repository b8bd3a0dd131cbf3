import { isPhoneNumber } from "#www/chats/phone/phone-number.ts";
import { isValidDottedDate } from "#www/foundations/dates/compare-dates.ts";

const checks: Record<string, { readonly isValid: (text: string) => boolean; readonly errorKey: string }> = {
  phone: { isValid: isPhoneNumber, errorKey: "chat.invalid_input_phone" },
  date: { isValid: isValidDottedDate, errorKey: "chat.invalid_input_date" },
};

/** What is wrong with an answer to a bot that asked for a phone number or a date. */
export function getInputErrorKey(format: string | undefined, text: string): string | undefined {
  const check = format === undefined ? undefined : checks[format];
  return check && !check.isValid(text) ? check.errorKey : undefined;
}
