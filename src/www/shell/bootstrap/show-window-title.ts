/*
 * Keeps the document title in step with the unread total: the product name alone at 0, a text with
 * the count above that.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getProductTitleKey } from "#www/foundations/page/environment.ts";
import { selectUnreadTotal } from "#www/shell/selectors.ts";
import type { AppStore } from "#www/state/types.ts";

/** The system's window list tells from afar how much waits. */
export function showWindowTitle(store: AppStore): void {
  const product = i18n(getProductTitleKey());
  let shown: number | undefined;
  const update = () => {
    const unread = selectUnreadTotal(store.getState());
    // The store calls this after every dispatch; an unchanged total leaves the title alone.
    if (unread === shown) return;
    shown = unread;
    const news = { default_title: product, unread_message: i18n("chat.plural_new_message", undefined, unread) };
    document.title = unread > 0 ? i18n("common.page_title", news) : product;
  };
  // Subscribing reports later changes alone, so the first title is set here.
  update();
  store.subscribe(update);
}
