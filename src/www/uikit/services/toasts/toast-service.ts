import type { ReactNode } from "react";
import { i18n, type TextParams } from "#shared/i18n/i18n.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { Props } from "#www/uikit/props.ts";

export type ToastOptions = { text: ReactNode } & Props<{
  /** Keeps clear of the left side panel; the container decides when absent. */
  indentLeft?: boolean;
  position?: "top";
  anchor?: "meeting";
  timeout?: number;
  icon?: "info";
  /** The link shows only with both. */
  linkText?: string;
  onLinkClick?: () => void;
  testTag?: string;
}>;

export type Toast = ToastOptions & { id: string; timeout: number };

const defaultTimeout = 3000;

const isToastOptions = (value: ReactNode | ToastOptions): value is ToastOptions =>
  typeof value === "object" && value !== null && "text" in value;

interface TranslatedError {
  i18nKey?: string;
  i18nParams?: TextParams;
  i18nCount?: number;
}

/** Short notices. The container of the shell shows each and hides it after its time. */
class ToastService {
  /** Nothing as value means: hide what is shown. */
  readonly onNewToast = new Signal<Toast | undefined>();

  show = (value: ReactNode | ToastOptions): void => {
    const options: ToastOptions = isToastOptions(value) ? value : { text: value };
    this.onNewToast.dispatch({ ...options, id: generateUuid(), timeout: options.timeout ?? defaultTimeout });
  };

  showError = (error: unknown, fallback?: string): void => this.show(this.getErrorText(error, fallback));

  getErrorText(error: unknown, fallback?: string): string {
    if (!(error instanceof Error)) return fallback || i18n("error.default");
    const { i18nKey, i18nParams, i18nCount } = error as Error & TranslatedError;
    if (i18nKey) return i18n(i18nKey, i18nParams, i18nCount, fallback || error.message);
    return fallback || error.message;
  }

  hide = (): void => this.onNewToast.dispatch(undefined);
}

export const toastService = new ToastService();
