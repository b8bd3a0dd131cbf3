/**
 * Formats phone numbers for display, optionally with the middle digits starred, and checks whether
 * a text looks like a full number.
 */
const shownDigits = 11;
const isMasked = (position: number): boolean => position >= 4 && position <= 8;

/** "+7 916 123-45-67" or the same with stars, as HTML made of digits and stars alone. */
export function formatPhoneNumber(phone: string, showDigits: boolean): string {
  const digits = phone.replace(/\D/g, "");
  // Digits beyond the last eleven stay in front, ungrouped: twelve digits 123456789012 split into
  // "1" and "23456789012", which reads "12 345 678-90-12".
  const first = digits.slice(0, -shownDigits);
  const formatted = [...digits.slice(-shownDigits)].map((digit, position) => {
    const shown = isMasked(position) && !showDigits ? "<sup>*</sup>" : digit;
    const hyphen = position === 7 || position === 9 ? "-" : "";
    const blank = position === 1 || position === 4 ? " " : "";
    return blank + hyphen + shown;
  });
  return (phone.startsWith("+") ? "+" : "") + first + formatted.join("");
}

export const isPhoneNumber = (text: string): boolean => /^\d{11,13}$/.test(text.replace(/[\s()+-]/g, ""));
