declare module "virtual:catalogues" {
  import type { Catalogue } from "#shared/i18n/i18n.ts";

  /** Each language's texts, loaded on demand. */
  export const catalogueModules: Readonly<Record<string, () => Promise<{ default: Catalogue }>>>;
}
