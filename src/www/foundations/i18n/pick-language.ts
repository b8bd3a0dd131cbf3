/** Their speakers get Russian when their own language is not there. */
export const ruFallbackLanguages: readonly string[] = ["be", "kk", "ky"];

/** Tags keep their case: the supported ones include "zh-Hans". */
export function pickLanguage(
  tags: readonly (string | undefined)[],
  isSupported: (language: string) => boolean,
  fallbacks = ruFallbackLanguages,
  defaultLanguage = "ru",
): string {
  const candidates = tags.flatMap(tag => {
    if (!tag) return [];
    return tag.length === 2 ? [tag] : [tag, tag.slice(0, 2)];
  });
  if (candidates.length === 0) return defaultLanguage;
  const supported = candidates.find(isSupported);
  if (supported) return supported;
  return candidates.some(candidate => fallbacks.includes(candidate)) ? "ru" : "en";
}
