/*
 * Updates the list of shown toasts without changing the array or the toasts passed in. Hiding and
 * removing are separate steps, so that a toast can play its exit between them.
 */
import type { Toast } from "#www/uikit/services/toasts/toast-service.ts";

export type ShownToast = Toast & { visible: boolean };

export const hideToasts = (toasts: ShownToast[]): ShownToast[] => toasts.map(toast => ({ ...toast, visible: false }));

/**
 * The new toast goes last and is the only visible one.
 */
export const addToast = (toasts: ShownToast[], toast: Toast): ShownToast[] => [
  ...hideToasts(toasts),
  { ...toast, visible: true },
];

export const hideToast = (toasts: ShownToast[], id: string): ShownToast[] =>
  toasts.map(toast => (toast.id === id ? { ...toast, visible: false } : toast));

export const removeToast = (toasts: ShownToast[], id: string): ShownToast[] => toasts.filter(toast => toast.id !== id);
