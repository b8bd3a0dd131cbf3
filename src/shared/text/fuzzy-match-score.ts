export interface FuzzyMatch {
  found: boolean;
  /** The larger, the better. */
  w: number;
}

/** Letters of the query in their order: those that stand together and early in the text weigh most. */
export function fuzzyMatchScore(text: string, query: string): FuzzyMatch {
  if (text === query || text === `${query}:`) return { found: true, w: Number.POSITIVE_INFINITY };
  let matched = 0;
  let run = 0;
  let weight = 0;
  for (let index = 0; index < text.length && matched < query.length; index++) {
    if (text[index] === query[matched]) {
      matched += 1;
      run += 1;
    } else {
      run -= 1;
    }
    weight += run;
  }
  return { found: matched === query.length, w: (weight * query.length) / text.length };
}
