const expandableColumns = 9;
const popupColumns = 10;
const mostPopupRows = 4;

export interface ReactionsLayout {
  readonly columns: number;
  /** Rows in view; more are scrolled to. */
  readonly maxRows: number;
  /** Reactions in view; the rest stands behind a button. */
  readonly shown: number;
  readonly hasExpandButton: boolean;
}

/** The picker above a menu shows one row and grows on demand; one that stands alone shows all. */
export function getReactionsLayout(count: number, expandable: boolean, expanded: boolean): ReactionsLayout {
  const columns = expandable ? expandableColumns : popupColumns;
  const isCollapsed = expandable && !expanded && count > columns;
  return {
    columns: Math.min(columns, count),
    maxRows: isCollapsed ? 1 : Math.min(mostPopupRows, Math.ceil(count / columns)),
    shown: isCollapsed ? columns - 1 : count,
    hasExpandButton: isCollapsed,
  };
}
