/** Marks the control whose next sibling holds the text to copy. */
export const COPY_NEXT_NODE_ATTRIBUTE = "data-copy-next-node-content";
/** Marks decoration, which is no part of the message's own text. */
export const NOT_HIGHLIGHTABLE_ATTRIBUTE = "data-not-highlightable";
export const CODE_LANGUAGE_ATTRIBUTE = "data-language";
