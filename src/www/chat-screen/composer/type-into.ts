/** Brings the field to the text as if by typing: the engine forgets what undo would take back when a value is set. */
export function typeInto(field: HTMLTextAreaElement, text: string, caret: number): void {
  if (document.activeElement !== field) return;
  const { value } = field;
  const end = value.length - (text.length - caret);
  let start = 0;
  while (start < Math.min(caret, end) && value[start] === text[start]) start += 1;
  field.setSelectionRange(start, end);
  document.execCommand("insertText", false, text.slice(start, caret));
}
