/** One message whose words are something else would take every list with it in which it is the last. */
export const asWords = (value: string | undefined): string | undefined =>
  typeof value === "string" ? value : undefined;
