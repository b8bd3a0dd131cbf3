/** Brings the field to the text as if by typing: the engine forgets what undo would take back when a value is set. */
export function typeInto(field: HTMLTextAreaElement, text: string, caret: number): void {
  const { activeElement } = document;
  const { value } = field;
  const end = value.length - (text.length - caret);
  let start = 0;
  while (start < Math.min(caret, end) && value[start] === text[start]) start += 1;
  // Only the field with the focus can be typed into; a picker gets it back at once.
  field.focus({ preventScroll: true });
  field.setSelectionRange(start, end);
  document.execCommand("insertText", false, text.slice(start, caret));
  if (activeElement instanceof HTMLElement && activeElement !== field) activeElement.focus({ preventScroll: true });
}
