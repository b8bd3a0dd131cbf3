import { isHtmlElement, isTextEditable } from "./dom-tests.ts";

export const NavigationDirection = { PREVIOUS: -1, NONE: 0, NEXT: 1 } as const;
export type NavigationDirection = (typeof NavigationDirection)[keyof typeof NavigationDirection];

export interface FocusableOptions {
  /** Text inputs rank first; where only they are asked for, nothing else counts. */
  inputsPreferred?: boolean | undefined;
  /** Elements that only code may focus count as well. */
  anyTabIndex?: boolean | undefined;
  /** So do controls that say they are disabled: by Tab one may look at them, and must get past them. */
  acceptsDisabled?: boolean | undefined;
}

/** Whether the element may hold the focus. */
export function isFocusable(
  element: unknown,
  { inputsPreferred, anyTabIndex, acceptsDisabled }: FocusableOptions = {},
): boolean {
  if (!isHtmlElement(element) || !element.isConnected) return false;
  if (element.matches(":disabled") || !element.checkVisibility({ visibilityProperty: true })) return false;
  if ("isNotFocusable" in element.dataset) return false;
  if (element.ariaDisabled === "true" && !acceptsDisabled) return false;
  if (isTextEditable(element)) return true;
  if (inputsPreferred) return false;
  return element.tabIndex >= 0 || (!!anyTabIndex && element.hasAttribute("tabindex"));
}

const candidateSelector = "[tabindex], input, textarea, select, button, a[href], [contenteditable]";
export const getCandidates = (area: Element): HTMLElement[] => [
  ...area.querySelectorAll<HTMLElement>(candidateSelector),
];

export interface RankingOptions {
  preferredNode?: Element | null | undefined;
  preferredDirection?: NavigationDirection | undefined;
  inputsPreferred?: boolean | undefined;
  useTabIndexPriority?: boolean | undefined;
}

type Compare = (a: HTMLElement, b: HTMLElement) => number;

const preferWhen =
  (test: (element: HTMLElement) => boolean): Compare =>
  (a, b) =>
    Number(test(b)) - Number(test(a));

const preferAutofocusPriority: Compare = (a, b) => {
  const [first, second] = [a, b].map(element => element.dataset.autofocusPriority ?? "0") as [string, string];
  return first === second ? 0 : first > second ? -1 : 1;
};

/** An element without a place of its own in the order comes ahead of every numbered one. */
const compareTabIndex: Compare = (a, b) => a.tabIndex - b.tabIndex;

/** The candidates in the order in which they are tried. */
export function rankCandidates(candidates: readonly HTMLElement[], options: RankingOptions): HTMLElement[] {
  const { preferredNode, preferredDirection = NavigationDirection.NONE } = options;
  const rules: Compare[] = [];
  if (!preferredDirection && preferredNode) rules.push(preferWhen(element => element === preferredNode));
  if (options.inputsPreferred) rules.push(preferWhen(isTextEditable));
  if (!options.useTabIndexPriority) rules.push(preferAutofocusPriority);
  rules.push(compareTabIndex);

  const ranked = candidates.toSorted((a, b) => {
    for (const compare of rules) {
      const order = compare(a, b);
      if (order) return order;
    }
    return 0;
  });
  if (preferredDirection === NavigationDirection.PREVIOUS) ranked.reverse();
  const start = preferredDirection ? ranked.indexOf(preferredNode as HTMLElement) + 1 : 0;
  return [...ranked.slice(start), ...ranked.slice(0, start)];
}

const steps: Record<string, { vertical: boolean; direction: NavigationDirection }> = {
  ArrowDown: { vertical: true, direction: NavigationDirection.NEXT },
  ArrowUp: { vertical: true, direction: NavigationDirection.PREVIOUS },
  ArrowRight: { vertical: false, direction: NavigationDirection.NEXT },
  ArrowLeft: { vertical: false, direction: NavigationDirection.PREVIOUS },
};

/** The next position of a roving focus; it wraps at both ends. */
export function nextIndexByArrowKey(event: { key: string }, index: number, count: number, vertical = false): number {
  const step = steps[event.key];
  return step && step.vertical === vertical ? (index + step.direction + count) % count : index;
}
