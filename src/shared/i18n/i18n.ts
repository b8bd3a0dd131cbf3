import { unescapeHtml } from "#shared/text/html-escaping.ts";
import { getIn } from "#shared/values/get-in.ts";
import { pickPluralForm } from "./plural-form.ts";

export type TextParams = Readonly<Record<string, unknown>>;

/** A tree whose leaves are texts or, per grammatical form, lists of texts. */
export interface Catalogue {
  readonly [key: string]: string | readonly string[] | Catalogue | null | undefined;
}

export const placeholderPattern = /\{(\w+)\}/g;

let language: string | undefined;
let catalogue: Catalogue | undefined;

export function update(newLanguage: string, newCatalogue: Catalogue | (() => Catalogue)): void {
  language = newLanguage;
  catalogue = typeof newCatalogue === "function" ? newCatalogue() : newCatalogue;
}

const find = (key: string) => getIn<string | readonly string[]>(catalogue, key.split("."));

export const hasLocaleKey = (key: string): boolean => find(key) !== undefined;

function translate(key: string, params?: TextParams | null, count?: number, fallback?: string): string {
  const found = find(key);
  if (found === undefined) return fallback || `{${key}}`;
  const text = unescapeHtml(typeof found === "string" ? found : pickPluralForm(found, language, count));
  if (!params && count === undefined) return text;
  const values: TextParams = count === undefined ? { ...params } : { value: count, ...params };
  return text.replace(placeholderPattern, (placeholder, name: string) => String(values[name] ?? placeholder));
}

/** `i18n("chat.members", { name }, count)`: the text of the interface language. */
export const i18n = Object.assign(translate, { locale: () => language });
