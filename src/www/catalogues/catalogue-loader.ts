import { catalogueModules } from "virtual:catalogues";
import { update } from "#shared/i18n/i18n.ts";
import { loadWithRetry } from "#www/foundations/async/load-with-retry.ts";
import { getUiLanguage, isRightToLeft } from "#www/foundations/i18n/ui-language.ts";

/** Loads the texts of the interface language, and no others. */
export class CatalogueLoader {
  #latest: Promise<void> | undefined;

  readonly wait = (): Promise<void> => this.#latest ?? this.fetch();

  prefetch(): void {
    this.fetch().catch(() => {
      // Whoever needs the texts waits for them and learns of the failure there.
    });
  }

  fetch(): Promise<void> {
    this.#latest = this.#load(getUiLanguage());
    return this.#latest;
  }

  async #load(language: string): Promise<void> {
    document.documentElement.lang = language;
    if (isRightToLeft(language)) document.documentElement.dir = "rtl";
    const load = catalogueModules[language] ?? catalogueModules.en;
    if (!load) throw new Error(`There are no texts in ${language}`);
    const catalogue = await loadWithRetry(load);
    update(language, catalogue.default);
  }
}

export const catalogueLoader = new CatalogueLoader();
