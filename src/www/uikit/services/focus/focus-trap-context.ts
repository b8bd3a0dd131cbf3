/*
 * Hands the nearest focus trap and the one around it down the React tree; without a provider, both
 * getters answer with the root trap.
 */
import { createContext, useContext } from "react";
import type { FocusTrapHandle } from "./focus-trap-handle.ts";
import { rootFocusTrap } from "./manager.ts";

export interface FocusTrapValue {
  getTrap: () => FocusTrapHandle;
  getParentTrap: () => FocusTrapHandle;
}

const getRootTrap = () => rootFocusTrap;

export const FocusTrapContext = createContext<FocusTrapValue>({ getTrap: getRootTrap, getParentTrap: getRootTrap });
export const useFocusTrapContext = () => useContext(FocusTrapContext);
