/**
 * Reads query strings into records and writes them back. Parsing gives a string for a name that
 * occurs once and a list for a repeated one; writing accepts both forms, through `toList`, and
 * also numbers, booleans and missing values. The two writers treat empty values differently:
 * `stringifyQuery` keeps the bare name, `appendQuery` drops the pair.
 */
export type Query = Record<string, string | string[]>;
type QueryValue = string | number | boolean | null | undefined;
export type QueryValues = Readonly<Record<string, QueryValue | readonly QueryValue[]>>;

const decodeWith =
  (decode: (text: string) => string) =>
  (text: string, fallback = text): string => {
    try {
      return decode(text);
    } catch {
      // Malformed escapes such as "%zz" make the decoder throw; the caller then gets the fallback,
      // which is the text itself unless another is given.
      return fallback;
    }
  };

export const safeDecodeURIComponent = decodeWith(decodeURIComponent);
export const safeDecodeURI = decodeWith(decodeURI);

/** Takes the text with its leading mark. A name that occurs again makes a list. */
export function parseQueryString(text: string): Query {
  const query: Query = {};
  for (const piece of text.slice(1).split("&").filter(Boolean)) {
    // A plus becomes a space before decoding, so an escaped "%2B" still comes out as a plus. A
    // part that cannot be decoded becomes empty.
    const [name = "", ...rest] = piece.split("=").map(part => safeDecodeURIComponent(part.replaceAll("+", " "), ""));
    // Puts back the equals signs inside a value: "a=b=c" gives "b=c" for "a".
    const value = rest.join("=");
    // An own-property check, since a name like "toString" would otherwise find the inherited
    // function.
    const known = Object.hasOwn(query, name) ? query[name] : undefined;
    query[name] = known === undefined ? value : [known, value].flat();
  }
  return query;
}

const toList = (value: QueryValue | readonly QueryValue[]): readonly QueryValue[] =>
  Array.isArray(value) ? value : [value as QueryValue];

/** A value that is empty, 0 or false leaves the bare name. */
export const stringifyQuery = (query: QueryValues): string =>
  Object.entries(query)
    .flatMap(([name, value]) => toList(value).map(each => (each ? `${name}=${encodeURIComponent(each)}` : name)))
    .join("&");

export function queryStringWithMark(query: QueryValues, { addQueryMarkIfEmpty = false } = {}): string {
  const text = stringifyQuery(query);
  return text || addQueryMarkIfEmpty ? `?${text}` : "";
}

/** Leaves out what has no value. */
export function appendQuery(url: string, params: QueryValues): string {
  // 0 and false are kept here as "0" and "false", unlike in `stringifyQuery`.
  const pairs = Object.entries(params).flatMap(([name, value]) =>
    toList(value).flatMap(each =>
      each === null || each === undefined || each === ""
        ? []
        : [`${encodeURIComponent(name)}=${encodeURIComponent(each)}`],
    ),
  );
  if (pairs.length === 0) return url;
  return `${url}${url.includes("?") ? "&" : "?"}${pairs.join("&")}`;
}
