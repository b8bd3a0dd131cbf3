/*
 * Creates the one focus manager that importers share, with its root trap under a name of its own.
 */
import { FocusManager } from "./focus-manager.ts";

export const focusManager = new FocusManager();
export const { rootTrap: rootFocusTrap } = focusManager;
