// Drawings by file type; a type without one of its own is drawn as "blank".
import appWindow from "@tabler/icons/outline/app-window.svg?raw";
import book from "@tabler/icons/outline/book.svg?raw";
import file from "@tabler/icons/outline/file.svg?raw";
import fileCode from "@tabler/icons/outline/file-code.svg?raw";
import fileMusic from "@tabler/icons/outline/file-music.svg?raw";
import fileSpreadsheet from "@tabler/icons/outline/file-spreadsheet.svg?raw";
import fileText from "@tabler/icons/outline/file-text.svg?raw";
import fileTypeCss from "@tabler/icons/outline/file-type-css.svg?raw";
import fileTypeCsv from "@tabler/icons/outline/file-type-csv.svg?raw";
import fileTypeDoc from "@tabler/icons/outline/file-type-doc.svg?raw";
import fileTypeHtml from "@tabler/icons/outline/file-type-html.svg?raw";
import fileTypeJs from "@tabler/icons/outline/file-type-js.svg?raw";
import fileTypePdf from "@tabler/icons/outline/file-type-pdf.svg?raw";
import fileTypePpt from "@tabler/icons/outline/file-type-ppt.svg?raw";
import fileTypeTxt from "@tabler/icons/outline/file-type-txt.svg?raw";
import fileTypeXls from "@tabler/icons/outline/file-type-xls.svg?raw";
import fileTypeXml from "@tabler/icons/outline/file-type-xml.svg?raw";
import fileTypeZip from "@tabler/icons/outline/file-type-zip.svg?raw";
import fileZip from "@tabler/icons/outline/file-zip.svg?raw";
import id from "@tabler/icons/outline/id.svg?raw";
import mail from "@tabler/icons/outline/mail.svg?raw";
import movie from "@tabler/icons/outline/movie.svg?raw";
import photo from "@tabler/icons/outline/photo.svg?raw";
import photoEdit from "@tabler/icons/outline/photo-edit.svg?raw";
import presentation from "@tabler/icons/outline/presentation.svg?raw";
import settings from "@tabler/icons/outline/settings.svg?raw";
import typography from "@tabler/icons/outline/typography.svg?raw";
import vector from "@tabler/icons/outline/vector.svg?raw";
import virus from "@tabler/icons/outline/virus.svg?raw";

/**
 * Maps a file type to the source text of an SVG, since the "?raw" imports yield strings and not
 * addresses. The keys mix extensions such as "pdf" with broader kinds such as "audio" or "table".
 * Related types may share one drawing: "7z", "archive" and "rar" use the same one, while "zip" has
 * its own, and "djvu", "epub" and "fb2" are drawn as "book". The table does no fallback by itself:
 * reading an unlisted key gives undefined, so whoever looks up a type has to turn to "blank".
 */
export const fileIconDrawings = {
  "7z": fileZip,
  ai: vector,
  archive: fileZip,
  audio: fileMusic,
  blank: file,
  book: book,
  css: fileTypeCss,
  csv: fileTypeCsv,
  development: fileCode,
  djvu: book,
  doc: fileTypeDoc,
  epub: book,
  exe: appWindow,
  fb2: book,
  font: typography,
  html: fileTypeHtml,
  image: photo,
  ini: settings,
  js: fileTypeJs,
  mail: mail,
  odp: presentation,
  ods: fileSpreadsheet,
  odt: fileText,
  pdf: fileTypePdf,
  ppt: fileTypePpt,
  psd: photoEdit,
  rar: fileZip,
  rtf: fileText,
  sketch: vector,
  table: fileSpreadsheet,
  text: fileText,
  txt: fileTypeTxt,
  vcf: id,
  video: movie,
  virus: virus,
  xls: fileTypeXls,
  xml: fileTypeXml,
  zip: fileTypeZip,
};

/**
 * Follows the keys of the table, so a new entry extends the type by itself. That works because the
 * object has no wider annotation; as a Record<string, string> the type would accept any text. An
 * extension taken from a file name is a plain string and has to be checked before it counts as
 * this type, best with Object.hasOwn, because "in" also accepts inherited names such as
 * "toString".
 */
export type FileIconName = keyof typeof fileIconDrawings;
