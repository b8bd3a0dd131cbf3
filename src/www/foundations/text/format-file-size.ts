/*
 * Writes a byte count in the largest unit that fits, by powers of 1024, with unit names and
 * decimal separator from the translations.
 */
import { i18n } from "#shared/i18n/i18n.ts";

const units = ["byte", "kilo", "mega", "giga", "tera", "peta", "exa", "zetta", "yotta"];

export function formatFileSize(bytes: number | undefined, digits = 1): string {
  const unitText = (index: number) => i18n(`common.bytes.${units[index]}`);
  if (!bytes) return `0 ${unitText(0)}`;
  // 1536 gives power 1 and reads 1.5 with one digit.
  const power = Math.floor(Math.log(bytes) / Math.log(1024));
  const index = Math.min(Math.max(power, 0), units.length - 1);
  const value = (bytes / 1024 ** index).toFixed(digits).replace(".", () => i18n("common.float_separator"));
  return `${value} ${unitText(index)}`;
}
