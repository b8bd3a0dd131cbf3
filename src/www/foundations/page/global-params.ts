import type { PageParameters } from "#shared/page-parameters.ts";

/** What a page is told at its start. Hosts other than the desktop shell set some of the later fields. */
export interface GlobalParams extends Partial<PageParameters> {
  fallbackLang?: string;
  test_tool?: string;
  isLegalDomain?: boolean;
  isOnPremise?: boolean;
  /** The account service shows the user's one account without asking. */
  isIdgateDefaultAccount?: boolean;
  oauthWeb?: boolean;
  protocolVersion?: number;
  parentOrigin?: string;
  workspaceId?: string;
  orgId?: number;
  /** Chat namespaces that the page's badge counts apart. */
  unreadCounterNsFilter?: number[];
  login?: string;
  guid?: string;
  chatId?: string;
  botId?: string;
  /** Counter path and variables of each widget event. */
  counters?: Record<string, readonly [path: string, vars: string]>;
  rokkel?: string;
  /** Query parameters of the page, each to be taken once. */
  cgi?: Record<string, string | undefined>;
}

interface PageGlobals {
  bridgeGlobalParams?: GlobalParams;
  globalParams?: GlobalParams;
}

const page = globalThis as typeof globalThis & PageGlobals;

// The bridge's record is read-only: the page works on a copy, made before anything can read it.
if (page.bridgeGlobalParams && !page.globalParams) page.globalParams = { ...page.bridgeGlobalParams };

export const getGlobalParams = (): GlobalParams => page.globalParams ?? {};

export function getGlobalParam<Name extends keyof GlobalParams>(name: Name): GlobalParams[Name];
export function getGlobalParam<Name extends keyof GlobalParams>(
  name: Name,
  fallback: NonNullable<GlobalParams[Name]>,
): NonNullable<GlobalParams[Name]>;
export function getGlobalParam<Name extends keyof GlobalParams>(name: Name, fallback?: GlobalParams[Name]) {
  const value = getGlobalParams()[name];
  return value === undefined ? fallback : value;
}

export function setGlobalParam<Name extends keyof GlobalParams>(name: Name, value: GlobalParams[Name]): void {
  if (page.globalParams) page.globalParams[name] = value;
}
