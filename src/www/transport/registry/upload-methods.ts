import type { AxiosProgressEvent } from "axios";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

export interface UploadOptions extends Pick<RegistryRequestConfig, "cancelToken"> {
  onUploadProgress?: (event: AxiosProgressEvent) => void;
}

export interface StoredFile {
  file_id: string;
}

const encode = encodeURIComponent;

/** Files, voice messages and pictures on their way to the service's own storage. */
export function createUploadMethods(transport: RegistryTransport) {
  return {
    uploadFile(
      { chatId, messageId, name, file }: { chatId: string; messageId: string; name: string; file: Blob },
      options?: UploadOptions,
    ): Promise<StoredFile> {
      const parts = { chatId: encode(chatId), messageId: encode(messageId), filename: encode(name) };
      return transport.uploadFile(appConfig.get("fileUploadUrl", parts), file, options);
    },

    uploadVoiceFile(
      { chatId, wasRecognized, file }: { chatId: string; wasRecognized: boolean; file: Blob },
      options?: UploadOptions,
    ): Promise<StoredFile> {
      const parts = { chatId: encode(chatId), wasRecognized: String(wasRecognized) };
      return transport.uploadFile(appConfig.get("fileVoiceUploadUrl", parts), file, options);
    },

    /** Without a chat the picture waits for the one that is about to be created. */
    uploadChatAvatar({ chatId, blob }: { chatId?: string | undefined; blob: Blob }): Promise<{ avatar_id: string }> {
      const url = chatId
        ? appConfig.get("chatAvatarUploadUrl", { chatId: encode(chatId) })
        : appConfig.get("createChatAvatarUploadUrl");
      return transport.uploadFile(url, blob);
    },

    /** Makes a file of another chat available in this one. */
    shareFile: (params: { chatId: string; shareChatId: string; fileId: string; inviteHash?: string | undefined }) =>
      transport.request<StoredFile>("share_file", {
        chat_id: params.chatId,
        share_chat_id: params.shareChatId,
        file_id: params.fileId,
        invite_hash: params.inviteHash,
      }),
    /** Stores a found picture as a file. */
    uploadZwPictures: (docId: string) => transport.request<StoredFile>("upload_zw_picture", { doc_id: docId }),
  };
}
