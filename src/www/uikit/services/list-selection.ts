/**
 * Computes the next state of a multiple selection and leaves the old one untouched. Toggling one
 * item renews the base, while extending lays a range over that base and keeps it for the next
 * extension. Items are compared by key.
 */
export interface ListSelection<Item> {
  /** In the order of selecting. */
  selected: Item[];
  /** Where a range begins. */
  anchor?: Item | undefined;
  /** What a range adds to. */
  base: Item[];
}

interface SelectionStep<Item> {
  item: Item;
  getKey: (item: Item) => string;
  selection: ListSelection<Item>;
}

export function toggleSelection<Item>({ item, getKey, selection }: SelectionStep<Item>): ListSelection<Item> {
  const key = getKey(item);
  const remaining = selection.selected.filter(other => getKey(other) !== key);
  // Nothing was filtered out, so the item was not selected yet.
  if (remaining.length === selection.selected.length) {
    const selected = [...remaining, item];
    return { selected, anchor: item, base: selected };
  }
  // An anchor that is deselected passes to the first item left, or to none.
  const lostAnchor = selection.anchor !== undefined && getKey(selection.anchor) === key;
  return { selected: remaining, anchor: lostAnchor ? remaining[0] : selection.anchor, base: remaining };
}

/** Extending again from the same anchor replaces the range before. */
export function extendSelectionRange<Item>({
  candidateItems,
  ...step
}: SelectionStep<Item> & { candidateItems: readonly Item[] }): ListSelection<Item> {
  const { item, getKey, selection } = step;
  const indexOf = (wanted: Item | undefined) =>
    wanted === undefined ? -1 : candidateItems.findIndex(candidate => getKey(candidate) === getKey(wanted));
  const [from, to] = [indexOf(selection.anchor), indexOf(item)];
  // A range needs both ends among the candidates.
  if (from < 0 || to < 0) return toggleSelection(step);

  const base = new Set(selection.base.map(getKey));
  const range = candidateItems.slice(Math.min(from, to), Math.max(from, to) + 1);
  // With candidates a to e, base [b] and anchor b, extending to d gives [b, c, d]; extending then
  // to a gives [b, a].
  return { ...selection, selected: [...selection.base, ...range.filter(candidate => !base.has(getKey(candidate)))] };
}
