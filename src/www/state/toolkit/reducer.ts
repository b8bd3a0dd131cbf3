import { isDraftable, produce, setAutoFreeze } from "immer";
import { type ActionCreator, type AppAction, type DispatchedAction, isCombinedAction } from "./actions.ts";

// Freezing walks every record that passes through a slice; the store is only ever changed by recipes.
setAutoFreeze(false);

/** Changes the draft, or returns what takes its place. */
export type Recipe<State, Payload> = (state: State, action: DispatchedAction & Payload) => State | undefined;

export interface SliceReducer<State> {
  (state: State | null | undefined, action: AppAction): State;
  /** Without a recipe for it the action changes nothing. */
  handles(action: AppAction): boolean;
  add<Args extends unknown[], Payload extends object>(
    creator: ActionCreator<Args, Payload>,
    recipe: Recipe<State, Payload>,
  ): SliceReducer<State>;
  addLegacy<Payload extends object>(type: string, recipe: Recipe<State, Payload>): SliceReducer<State>;
}

interface SliceOptions {
  /** Without drafts the recipes return the next state themselves. */
  isDrafted?: boolean;
}

export function createReducer<State>(
  initial: State | (() => State),
  { isDrafted = true }: SliceOptions = {},
): SliceReducer<State> {
  const recipes = new Map<string, Recipe<State, object>>();

  function apply(state: State, action: AppAction): State {
    if (isCombinedAction(action)) return action.combined.reduce(apply, state);
    const recipe = recipes.get(action.type);
    if (!recipe) return state;
    const dispatched = action as DispatchedAction;
    // Persistent maps and plain values cannot be drafted.
    if (!isDrafted || !isDraftable(state)) return recipe(state, dispatched) ?? state;
    return produce(state, draft => recipe(draft as State, dispatched) as typeof draft | undefined);
  }

  const reducer = ((state, action) =>
    apply(
      state ?? (typeof initial === "function" ? (initial as () => State)() : initial),
      action,
    )) as SliceReducer<State>;

  reducer.handles = action =>
    isCombinedAction(action) ? action.combined.some(reducer.handles) : recipes.has(action.type);
  reducer.addLegacy = (type, recipe) => {
    if (recipes.has(type)) throw new Error(`Reducer recipe for "${type}" is already defined`);
    recipes.set(type, recipe as Recipe<State, object>);
    return reducer;
  };
  reducer.add = (creator, recipe) => reducer.addLegacy(creator.type, recipe);
  return reducer;
}

export const createSliceReducer = createReducer;
