/*
 * Copies the selection into a new fragment and leaves the page as it is. Plain text is used when
 * the container has nothing that matches the selector, then whole matching blocks, and at last the
 * bare contents wrapped in copies of their ancestors.
 */
import { isHtmlElement } from "./element-tests.ts";

const unwrapped: ReadonlySet<string> = new Set(["IMG", "BR", "HR", "INPUT", "META"]);

/** The formatting around the selection, up to the block that the selector names. */
function wrapInAncestors(range: Range, selector: string): DocumentFragment {
  let built = range.cloneContents();
  const common = range.commonAncestorContainer;
  let node: Node | null = common instanceof Text ? common.parentElement : common;
  while (node instanceof Element && node !== document.body) {
    if (isHtmlElement(node) && !unwrapped.has(node.tagName)) {
      // A shallow copy keeps the tag and attributes; the contents built so far move into it, one
      // level per round.
      const shell = node.cloneNode(false) as Element;
      shell.append(built);
      built = document.createDocumentFragment();
      built.append(shell);
      if (node.matches(selector)) break;
    }
    node = node.parentElement;
  }
  return built;
}

export const isNothingSelected = (): boolean => document.getSelection()?.isCollapsed ?? true;

/** What is selected, with the markup that belongs to it. */
export function getSelectionFragment(container: Element | undefined, selector: string): DocumentFragment | undefined {
  const selection = globalThis.getSelection?.();
  if (!selection || selection.isCollapsed || selection.rangeCount === 0) return undefined;
  // `true` also accepts a container that is only partly selected.
  if (container && !selection.containsNode(container, true)) return undefined;

  const fragment = document.createDocumentFragment();
  if (container && !container.querySelector(selector)) {
    fragment.append(selection.toString());
    return fragment;
  }
  const ranges = Array.from({ length: selection.rangeCount }, (_, index) => selection.getRangeAt(index));
  const blocks = ranges.flatMap(range => [...range.cloneContents().querySelectorAll(selector)]);
  // The search sees elements inside the cloned range, so a selection within a single block finds
  // none and gets its block back from the ancestors.
  if (blocks.length === 0) return wrapInAncestors(selection.getRangeAt(0), selector);
  fragment.append(...blocks);
  return fragment;
}
