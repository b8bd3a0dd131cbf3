import { i18n } from "#shared/i18n/i18n.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** Copies a text, and its HTML for programs that take it, and says to the user and the caller whether it worked. */
export async function copyWithNotice(text: string, html?: string, noticeKey = "chat.text_copied"): Promise<boolean> {
  try {
    const types = { "text/plain": text, ...(html !== undefined && { "text/html": html }) };
    await navigator.clipboard.write([new ClipboardItem(types)]);
    toastService.show(i18n(noticeKey));
    return true;
  } catch (error) {
    logAppError(error, { sourceMethod: "copyWithNotice" });
    toastService.show(i18n("error.copy_text"));
    return false;
  }
}
