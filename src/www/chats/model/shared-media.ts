import type { FileInfo } from "./file-info.ts";
import type { FileContent, ImageContent } from "./message-content.ts";

/** A picture or file that another message holds, to be sent again without that message. */
export type SharedMedia = { readonly srcChatId: string } & (
  | { readonly image: ImageContent; readonly file?: undefined }
  | { readonly file: FileContent; readonly image?: undefined }
);

export const getSharedFileInfo = ({ image, file }: SharedMedia): FileInfo => (image ?? file).file_info;

/** What goes with a message and is not there for its readers yet. */
export type Attachment = File | SharedMedia;

export const isSharedMedia = (attachment: Attachment): attachment is SharedMedia => "srcChatId" in attachment;
