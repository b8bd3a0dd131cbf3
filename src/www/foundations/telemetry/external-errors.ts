/**
 * Decides whether an error comes from outside the page's own code by testing its address, message
 * and stack against named patterns. The built-in patterns and the caller's are searched
 * separately, and a hit in either is enough. Hits are reported by id, so giving a pattern another
 * id changes what the report says.
 */
type Patterns = Readonly<Record<string, RegExp | string>>;

export interface ErrorFilters {
  url?: Patterns;
  message?: Patterns;
  stack?: Patterns;
}

const extension = /(?:moz|chrome)-extension:\/\//;

/** Extensions and injected scripts fail in our pages, too. */
const builtInFilters: ErrorFilters = {
  url: {
    0: /(?:miscellaneous|extension)_bindings/,
    1: /^chrome:/,
    3: new RegExp(`^${extension.source}`),
    4: /^file:/,
    5: /^resource:\/\//,
  },
  message: {
    0: /__adgRemoveDirect/,
    1: /Content Security Policy/,
    2: /vid_mate_check/,
    3: /ucapi/,
    4: /Access is denied/i,
    5: /^Uncaught SecurityError/i,
    6: /__pintel/,
    7: /__show__deepen/,
    8: /ntp is not defined/,
    9: /Cannot set property 'install' of undefined/,
    10: /NS_ERROR/,
    11: /Error loading script/,
    12: /^TypeError: undefined is not a function$/,
    13: /__firefox__\.(?:favicons|metadata|reader|searchQueryForField|searchLoginField)/,
  },
  stack: { 0: extension, 1: /adguard.*\.user\.js/i },
};

/**
 * Hits of one category are joined by "_" and categories by ";": message patterns 1 and 4 with
 * stack pattern 0 give "message~1_4;stack~0". No hit gives an empty string.
 */
function findHits(filters: ErrorFilters, texts: Readonly<Record<keyof ErrorFilters, string>>): string {
  return (["url", "message", "stack"] as const)
    .flatMap(category => {
      const ids = Object.entries(filters[category] ?? {})
        .filter(([, pattern]) => new RegExp(pattern).test(texts[category]))
        .map(([id]) => id);
      return ids.length > 0 ? [`${category}~${ids.join("_")}`] : [];
    })
    .join(";");
}

export interface ExternalMarks {
  common: string;
  custom: string;
  hasExternal: boolean;
}

export function findExternalMarks(url = "", message = "", stack = "", customFilters: ErrorFilters = {}): ExternalMarks {
  const texts = { url, message, stack };
  const [common, custom] = [findHits(builtInFilters, texts), findHits(customFilters, texts)];
  return { common, custom, hasExternal: common !== "" || custom !== "" };
}
