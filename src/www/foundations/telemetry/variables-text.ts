/**
 * Turns pairs of name and value into one comma-joined line of name=value; values are
 * percent-encoded, names go in as they are.
 */
export type Variable = readonly [name: string, value: unknown];

const isSent = (value: unknown) =>
  value !== undefined && value !== null && value !== "" && value !== false && !Number.isNaN(value);

/**
 * encodeURIComponent leaves * alone, hence the extra step; a comma turns into %2C and cannot split
 * the list.
 */
export const encodeVariable = (value: unknown): string => encodeURIComponent(String(value)).replaceAll("*", "%2A");

/** Left out is what says nothing; 0 says something. */
export const toVariablesText = (variables: readonly Variable[]): string =>
  variables
    .filter(([, value]) => isSent(value))
    .map(([name, value]) => `${name}=${encodeVariable(value)}`)
    .join(",");
