/**
 * Types for what a page is created with and for what its events carry. WebContentsEvents maps an
 * event name to the tuple of arguments its listeners receive, drawing on the navigation and
 * context menu types.
 */
export interface WebPreferences {
  preload?: string;
  partition?: string;
  additionalArguments?: string[];
  /** The engine keeps every page apart as these ask for; they are here for the real shell. */
  contextIsolation?: boolean;
  nodeIntegration?: boolean;
  sandbox?: boolean;
  spellcheck?: boolean;
  webSecurity?: boolean;
}

/**
 * A refusal has to come while the listeners run: mayNavigate reads the outcome right after
 * emitting, so preventDefault after an await is too late.
 */
export interface NavigationEvent {
  url: string;
  isMainFrame: boolean;
  isSameDocument: boolean;
  preventDefault(): void;
}

export interface ContextMenuParams {
  x: number;
  y: number;
  frameURL: string;
  pageURL: string;
  linkURL: string;
  srcURL: string;
  hasImageContents: boolean;
  isEditable: boolean;
  selectionText: string;
  misspelledWord: string;
  dictionarySuggestions: string[];
  /**
   * The template type spells out seven keys, from canUndo to canSelectAll, and requires them all.
   */
  editFlags: Record<`can${"Undo" | "Redo" | "Cut" | "Copy" | "Paste" | "Delete" | "SelectAll"}`, boolean>;
}

export interface WebContentsEvents {
  binding: [name: string, value: string];
  "console-message": [event: { level: "info" | "warning" | "error" | "debug"; message: string }];
  "context-menu": [event: object, params: ContextMenuParams];
  destroyed: [];
  "did-fail-load": [event: object, code: number, description: string, url: string, isMainFrame: boolean];
  "did-finish-load": [];
  "did-navigate": [event: object, url: string];
  "render-process-gone": [event: object, details: { reason: string; exitCode: number }];
  "will-navigate": [event: NavigationEvent];
  "will-redirect": [event: NavigationEvent];
}
