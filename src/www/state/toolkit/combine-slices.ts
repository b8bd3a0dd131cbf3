import { combineReducers } from "redux";
import { type AppAction, isCombinedAction } from "./actions.ts";
import type { SliceReducer } from "./reducer.ts";

type Slices<State> = { [Name in keyof State]: SliceReducer<State[Name]> };

/** One reducer over all slices that asks only those that know the action: there are many, and most know few. */
export function combineSlices<State extends object>(slices: Slices<State>) {
  const reduceAll = combineReducers(slices) as (state: Partial<State> | undefined, action: AppAction) => State;
  const names = Object.keys(slices) as (keyof State)[];
  const namesByType = new Map<string, (keyof State)[]>();

  function findHandlers(action: AppAction): (keyof State)[] {
    const known = namesByType.get(action.type);
    if (known) return known;
    const found = names.filter(name => slices[name].handles(action));
    if (!isCombinedAction(action)) namesByType.set(action.type, found);
    return found;
  }

  return (state: Partial<State> | undefined, action: AppAction): State => {
    // With its own actions the library has every slice begin.
    if (!state || action.type.startsWith("@@redux/")) return reduceAll(state, action);
    const before = state as State;
    let after = before;
    for (const name of findHandlers(action)) {
      const value = slices[name](before[name], action);
      if (value === before[name]) continue;
      if (after === before) after = { ...before };
      after[name] = value;
    }
    return after;
  };
}
