/*
 * Draws a pack of files before it is sent: pictures in gallery rows, the other files as a list
 * with icon, name and size. Entries carry a remove button while removal is allowed and more than
 * one file is left. Pictures are shown through object URLs, each made and released by the
 * component that shows it.
 */
import { useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { FilePack } from "#www/chat-screen/composer/attach-files.ts";
import { getFileExtension } from "#www/content/files/file-urls.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { toGalleryRows } from "#www/message-view/content/media/gallery-rows.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import "./upload-preview.css";

const block = appBlock("upload-preview");

/**
 * Undefined means that nothing may be removed just now, and the buttons are then left out.
 */
type Cancel = ((file: File) => void) | undefined;

function useFileAddress(file: File): string | undefined {
  const [address, setAddress] = useState<string>();
  // The address is undefined on the first render, as it is made only here. An object URL holds on
  // to its file until it is revoked, so the cleanup has to run on unmount and also when another
  // file takes the place.
  useEffect(() => {
    const made = URL.createObjectURL(file);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return address;
}

const CancelButton = ({ file, onCancel }: { file: File; onCancel: Cancel }) =>
  onCancel && (
    <SpriteIconButton
      className={block("cancel")}
      iconId="close-outline"
      size="sm"
      tabIndex={0}
      ARIALabel={`${i18n("common.remove")}: ${file.name}`}
      onClick={() => onCancel(file)}
    />
  );

function UploadPicture({ file, onCancel }: { file: File; onCancel: Cancel }) {
  return (
    <div className={block("picture")}>
      <img className={block("image")} src={useFileAddress(file)} alt={file.name} title={file.name} />
      <CancelButton file={file} onCancel={onCancel} />
    </div>
  );
}

const UploadFile = ({ file, onCancel }: { file: File; onCancel: Cancel }) => (
  <li className={block("file")}>
    <FileIcon id={getFileExtension(file.name) ?? ""} size="xl" />
    <span className={block("name")} title={file.name} dir="auto">
      {file.name}
    </span>
    <span className={block("size")}>{formatFileSize(file.size)}</span>
    <CancelButton file={file} onCancel={onCancel} />
  </li>
);

/** What is about to be sent, as it will stand in the chat. The last one stays: whoever wants none closes the dialog. */
export function UploadPreview({ galleries, files, onCancel }: FilePack & { onCancel: Cancel }) {
  // Pictures and other files count together: a single picture makes 1 and loses its button, a
  // picture and a document make 2 and both keep theirs.
  const isOnlyOne = galleries.flat().length + files.length === 1;
  const cancel = isOnlyOne ? undefined : onCancel;
  // Names may repeat, so files are told apart as objects and numbered by place, galleries first:
  // [[a, b], [c]] with [d] gives 0 to 3. A gallery or row takes the number of its first file.
  // Numbers are given anew at each render, so once `a` is removed, `b` becomes 0 and the picture
  // component that showed `a` receives `b`; `useFileAddress` copes because its effect depends on
  // the file.
  const keys = new Map([...galleries.flat(), ...files].map((file, index) => [file, index]));
  return (
    <div className={block()}>
      {galleries.map(gallery => (
        <div key={keys.get(gallery[0] as File)} className={block("gallery", { single: gallery.length === 1 })}>
          {toGalleryRows(gallery).map(row => (
            <div key={keys.get(row[0] as File)} className={block("row")}>
              {row.map(file => (
                <UploadPicture key={keys.get(file)} file={file} onCancel={cancel} />
              ))}
            </div>
          ))}
        </div>
      ))}
      {files.length > 0 && (
        <ul className={block("files")}>
          {files.map(file => (
            <UploadFile key={keys.get(file)} file={file} onCancel={cancel} />
          ))}
        </ul>
      )}
    </div>
  );
}
