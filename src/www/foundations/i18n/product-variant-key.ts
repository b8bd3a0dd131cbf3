import { hasLocaleKey } from "#shared/i18n/i18n.ts";
import { isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";

/** The meeting-centred interface says some things its own way. */
export function productVariantKey(key: string): string {
  const variant = `${key}_halvora`;
  return isHalvoraUIEnabled() && hasLocaleKey(variant) ? variant : key;
}
