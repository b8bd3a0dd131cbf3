import { type DependencyList, useMemo } from "react";
import { shallowEqual, useDispatch, useSelector, useStore } from "react-redux";
import type { AppAction } from "./toolkit/actions.ts";
import type { AppDispatch, AppStore, AppThunk, GetState, RootState } from "./types.ts";

type Selector<Result> = (state: RootState) => Result;
type Equality<Result> = (a: Result, b: Result) => boolean;

export const useAppStore = (): AppStore => useStore() as unknown as AppStore;
export const useAppDispatch = (): AppDispatch => useDispatch<AppDispatch>();

export function useAppSelector<Result>(selector: Selector<Result>, equality?: Equality<Result>): Result {
  return useSelector(selector, equality);
}

/** Keeps one selector as long as the dependencies stay, for selectors that remember their last result. */
export function useMemoSelector<Result>(
  selector: Selector<Result>,
  deps: DependencyList = [],
  equality?: Equality<Result>,
): Result {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names what the selector depends on
  const kept = useMemo(() => selector, deps);
  return useSelector(kept, equality);
}

/** The common way to read the store: a result with the same fields does not render again. */
export function useShallowSelector<Result>(
  selector: Selector<Result>,
  deps?: DependencyList,
  equality: Equality<Result> = shallowEqual,
): Result {
  return useMemoSelector(selector, deps, equality);
}

export function useActions<Actions>(
  factory: (dispatch: AppDispatch, getState: GetState) => Actions,
  deps: DependencyList = [],
): Actions {
  const store = useAppStore();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names what the actions depend on
  return useMemo(() => factory(store.dispatch, store.getState), [store, ...deps]);
}

/** A callback that dispatches the creator's action; arguments given here come before those of the call. */
export function useBoundAction<Bound extends unknown[], Rest extends unknown[], Result = AppAction>(
  creator: (...args: [...Bound, ...Rest]) => AppThunk<Result> | AppAction,
  ...bound: Bound
): (...rest: Rest) => Result {
  const dispatch = useAppDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the bound arguments are the dependencies
  return useMemo(
    () =>
      (...rest: Rest) =>
        dispatch(creator(...bound, ...rest) as AppThunk<Result>),
    [dispatch, creator, ...bound],
  );
}
