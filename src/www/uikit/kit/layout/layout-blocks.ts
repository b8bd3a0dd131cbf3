/*
 * Creates the class name builders that the layout components share, and ready classes that depend
 * on the window's width. Importing them loads the layout style sheet as well.
 */
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import "./layout.css";

export const layoutBlock = uiBlock("layout");
export const gapBlock = uiBlock("gap");
export const cellBlock = uiBlock("cell");
export const textBlock = uiBlock("text");
export const textContainerBlock = uiBlock("text-container");
export const positionBlock = uiBlock("position");
/** Text for screen readers only. */
export const srOnlyBlock = uiBlock("sr-only");
export const mediaBlock = uiBlock("media");

/**
 * These are built once, when the module loads, and each use shares the same value.
 */
export const mediaOnlyMobile = mediaBlock({ only: "mobile" });
export const mediaOnlyDesktop = mediaBlock({ only: "desktop" });
export const mediaHidden = mediaBlock({ behaviour: "hidden" });
export const mediaMaxTablet = mediaBlock({ max: "tablet" });
export const mediaMinTablet = mediaBlock({ min: "tablet" });
