import { cloneElement, isValidElement, type ReactElement } from "react";
import { i18n } from "#shared/i18n/i18n.ts";

export type TextPiece = string | ReactElement;

const marks = /\{(\w+)\}|<br\s*\/?>/g;

/** A text with elements in it: links, names in bold, line breaks. */
export function toReact(
  key: string,
  components: Readonly<Record<string, TextPiece | null | undefined>> = {},
  count?: number,
  fallback?: string,
): TextPiece[] {
  const text = i18n(key, undefined, count, fallback);
  const pieces: TextPiece[] = [];
  let end = 0;
  for (const match of text.matchAll(marks)) {
    const [mark, name] = match;
    if (match.index > end) pieces.push(text.slice(end, match.index));
    if (name === undefined) pieces.push(<br key={`br-${pieces.length}`} />);
    else pieces.push(withKey(components[name] ?? mark, name, pieces.length));
    end = match.index + mark.length;
  }
  if (end < text.length) pieces.push(text.slice(end));
  return pieces;
}

// The pieces are rendered as a list, whose elements React wants to tell apart.
const withKey = (piece: TextPiece, name: string, index: number): TextPiece =>
  isValidElement(piece) && piece.key === null ? cloneElement(piece, { key: `${name}-${index}` }) : piece;
