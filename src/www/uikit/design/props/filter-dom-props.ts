/**
 * Picks from a component's properties those that a DOM element should get, judging by name alone.
 * The two sets hold ARIA and event names, and filterDOMProps consults them where the filter
 * switches them on. With an empty filter, id and data attributes are what is left.
 */
const ariaNames = new Set(
  ["label", "labelledby", "describedby", "description", "details", "hidden"].map(name => `aria-${name}`),
);

/**
 * The parts are joined to full names: Down becomes MouseDown and then onMouseDown. Keyboard and
 * focus events are not among them, so a caller that wants onKeyDown has to put it in propNames.
 */
const eventNames = new Set(
  [
    ...["Click", "AuxClick", "ContextMenu", "DoubleClick"],
    ...["Down", "Enter", "Leave", "Move", "Out", "Over", "Up"].map(name => `Mouse${name}`),
    ...["Cancel", "End", "Move", "Start"].map(name => `Touch${name}`),
    ...["Down", "Move", "Up", "Cancel", "Enter", "Leave", "Over", "Out"].map(name => `Pointer${name}`),
    ...["GotPointerCapture", "LostPointerCapture", "Scroll", "Wheel"],
    ...["Start", "End", "Iteration"].map(name => `Animation${name}`),
    ...["Cancel", "End", "Run", "Start"].map(name => `Transition${name}`),
  ].map(name => `on${name}`),
);

export interface DomPropsFilter {
  arias?: boolean;
  events?: boolean;
  classes?: boolean;
  styles?: boolean;
  propNames?: ReadonlySet<string>;
}

/** Keeps the properties that may reach a DOM element. */
export function filterDOMProps(props: object, filter: DomPropsFilter = {}): Record<string, unknown> {
  const { arias, events, classes, styles, propNames } = filter;
  // A capture handler is looked up under its plain name, onPointerDownCapture as onPointerDown.
  const passes = (name: string) =>
    name === "id" ||
    name.startsWith("data-") ||
    (arias && ariaNames.has(name)) ||
    (events && eventNames.has(name.replace(/Capture$/, ""))) ||
    (classes && name === "className") ||
    (styles && name === "style") ||
    propNames?.has(name);
  return Object.fromEntries(Object.entries(props).filter(([name]) => passes(name)));
}
