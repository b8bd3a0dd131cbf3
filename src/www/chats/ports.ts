import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import type { LocalMessageMeta } from "./commands/create-local-message.ts";
import type { FileInfo } from "./model/file-info.ts";
import type { Attachment } from "./model/shared-media.ts";

export interface ConfirmPopup {
  head?: string;
  children?: ReactNode;
  confirmText?: string;
  cancelText?: string;
  onConfirm?: () => void;
  /** Every way of closing but the confirmation. */
  onCancel?: () => void;
  size?: "xs" | "md";
  withoutCancelButton?: boolean;
  destructive?: boolean;
}

export interface FilesToSend {
  chatId: string;
  /** Groups of images, each sent as one message. */
  galleries: readonly (readonly Attachment[])[];
  files: readonly Attachment[];
  text: string;
  meta: LocalMessageMeta;
  callback: (error?: unknown) => void;
}

export interface ThreadView {
  threadId: string | undefined;
  inviteHash?: { hash: string; timestamp?: number | undefined } | undefined;
  /** The message to begin at while the thread's id is not known. */
  anchor?: number | undefined;
}

/** What chats need of the modules built on them. */
export interface ChatsPorts {
  openConfirmPopup(popup: ConfirmPopup): AppThunk;
  closePopup(name?: string): AppThunk;
  openPhoneConfirm(gate: { chatId?: string | undefined; source?: string }, options: { fullscreen: boolean }): AppThunk;
  /** Shows a thread beside the chat. */
  openThreadView(thread: ThreadView): AppThunk;
  /** Uploads the files and sends their messages; the callback tells when all stand in the chat, or why not. */
  sendFiles(files: FilesToSend): AppThunk;
  /** The window itself can play the file. */
  canPlayFile(state: RootState, file: FileInfo, chatId: string): boolean;
}

const nothing = (): AppThunk => () => {};

/** Filled once at start, before the first render. */
export const chatsPorts: ChatsPorts = {
  openConfirmPopup: nothing,
  closePopup: nothing,
  // The phone is entered in the user's account, which is a page of the browser.
  openPhoneConfirm: () =>
    chatsPorts.openConfirmPopup({
      children: i18n("phone_confirm.add_phone_description"),
      confirmText: i18n("phone_confirm.add_phone_number"),
      size: "md",
      onConfirm: () => openExternalUrl(appConfig.get("tamrixIdChangePhoneUrl")),
    }),
  openThreadView: nothing,
  sendFiles:
    ({ callback }) =>
    () =>
      callback(new Error("Files cannot be sent yet")),
  canPlayFile: () => false,
};

export function setChatsPorts(ports: Partial<ChatsPorts>): void {
  Object.assign(chatsPorts, ports);
}
