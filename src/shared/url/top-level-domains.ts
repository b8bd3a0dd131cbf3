import { operator } from "#config/operator.ts";
import { escapeDots } from "#shared/text/html-escaping.ts";

/** Two-part domains first: "com.tr" must be found before "com". */
export const supportedTlds = [
  "com.tr",
  "com.ge",
  "com.am",
  "co.il",
  "ua",
  "ru",
  "kz",
  "by",
  "com",
  "net",
  "uz",
  "fr",
  "az",
  "kg",
  "lv",
  "lt",
  "md",
  "tj",
  "tm",
  "ee",
] as const;

export const tldPattern = `(${supportedTlds.map(escapeDots).join("|")})`;
export const operatorDomainPattern = `${operator.domainLabel}\\.${tldPattern}`;
export const operatorLabelPattern = `(?:${operator.domainLabel}|${operator.shortDomainLabel})`;
export const operatorHostPattern = `${operatorLabelPattern}\\.${tldPattern}`;

const operatorHostEnd = new RegExp(`${operatorDomainPattern}$`);

export const getOperatorTld = (host: string): string => operatorHostEnd.exec(host)?.[1] ?? "";

export const isCountryTld = (tld: string): boolean => tld !== "" && tld !== "net";

export function resolveTld(host: string): string {
  const tld = getOperatorTld(host);
  return isCountryTld(tld) ? tld : "ru";
}

let pageTld: string | undefined;

function getPageTld(): string {
  pageTld ??= resolveTld(globalThis.location?.hostname ?? "");
  return pageTld;
}

export const fillTld = (template: string, tld = getPageTld()): string => template.replace("{tld}", () => tld);
