/*
 * Creates typed actions and lets several of them travel as one combined action. A creator carries
 * its type as a property, by which actions are matched later, and a namespace puts its prefix
 * before the type. Combined actions may nest, and `reduceActions` unfolds them so that a reader
 * meets only the plain ones.
 */
import type { Feedback } from "./feedback.ts";
import type { StoreMeta } from "./store-meta.ts";

export interface AppAction {
  type: string;
}

/** What every reducer and effect sees beside the payload. */
export interface DispatchedAction extends AppAction {
  $feedback: Feedback;
  $meta: StoreMeta;
}

export interface ActionCreator<Args extends unknown[] = [], Payload extends object = Record<never, never>> {
  (...args: Args): AppAction & Payload;
  readonly type: string;
}

export interface CombinedAction extends AppAction {
  combined: AppAction[];
}

const combinedType = "@@combined";

export function createAction(type: string): ActionCreator;
export function createAction<Args extends unknown[], Payload extends object>(
  type: string,
  makePayload: (...args: Args) => Payload,
): ActionCreator<Args, Payload>;
export function createAction(type: string, makePayload?: (...args: unknown[]) => object): ActionCreator<unknown[]> {
  // The payload is spread after the type, so a payload with a `type` field of its own would
  // replace it.
  return Object.assign((...args: unknown[]) => ({ type, ...makePayload?.(...args) }), { type });
}

export function createActionNamespace(prefix: string) {
  // The slash belongs to the prefix, so "test" yields "test/add" and `is` does not match a type
  // such as "testing/add". A combined action does not match either, whatever its parts are.
  const fullPrefix = prefix.endsWith("/") ? prefix : `${prefix}/`;

  function createInNamespace(name: string): ActionCreator;
  function createInNamespace<Args extends unknown[], Payload extends object>(
    name: string,
    makePayload: (...args: Args) => Payload,
  ): ActionCreator<Args, Payload>;
  function createInNamespace(name: string, makePayload?: (...args: unknown[]) => object) {
    return makePayload ? createAction(fullPrefix + name, makePayload) : createAction(fullPrefix + name);
  }

  return {
    createAction: createInNamespace,
    is: (action: AppAction) => action.type.startsWith(fullPrefix),
  };
}

type ActionCollector = (push: (action: AppAction) => void) => void;

export function combineActions(...actions: [ActionCollector | AppAction, ...AppAction[]] | []): CombinedAction {
  const [first, ...rest] = actions;
  if (typeof first !== "function") {
    return { type: combinedType, combined: first ? [first, ...rest] : rest };
  }
  // What the collector pushes comes after the actions listed behind it: a collector pushing d,
  // followed by a and b, gives a, b, d.
  const combined = [...rest];
  first(action => combined.push(action));
  return { type: combinedType, combined };
}

export function isCombinedAction(action: AppAction): action is CombinedAction {
  return action.type === combinedType;
}

export function isActionOf<Args extends unknown[], Payload extends object, A extends AppAction>(
  creator: ActionCreator<Args, Payload>,
  action: A,
): action is A & Payload {
  // Only the type is compared, so the narrowed payload is right only while no other creator uses
  // the same type.
  return action.type === creator.type;
}

/** Folds over the plain actions only, in the order in which the reducers apply them. */
export function reduceActions<A extends AppAction, Result>(
  actions: readonly A[],
  fold: (result: Result, action: A) => Result,
  initial: Result,
): Result {
  let result = initial;
  for (const action of actions) {
    // The result so far is the start value of the nested fold, so the parts continue the fold at
    // the place of their combined action.
    result = isCombinedAction(action)
      ? reduceActions(action.combined as unknown as readonly A[], fold, result)
      : fold(result, action);
  }
  return result;
}
