/*
 * Checks the action helpers, the feedback record and the slice reducer together: nested combined
 * actions keep their order on the way through reducers and folds, all parts write to one feedback
 * record, and a slice ignores actions it has no recipe for.
 */
import { expect, it } from "vitest";
import { combineActions, createActionNamespace, isActionOf, reduceActions } from "./actions.ts";
import { attachFeedback } from "./feedback.ts";
import { createSliceReducer } from "./reducer.ts";

const test = createActionNamespace("test");
const add = test.createAction("add", (word: string) => ({ word }));
const other = test.createAction("other");

it("combined actions reach reducers and readers flat and in order", () => {
  const inner = combineActions(add("b"), add("c"));
  // The collected "d" is moved behind the listed actions, and the nested pair stays in its place,
  // hence a, b, c, d.
  const action = attachFeedback(combineActions(push => push(add("d")), add("a"), inner));
  const reducer = createSliceReducer<{ words: string[] }>({ words: [] }).add(add, (state, { word, $feedback }) => {
    state.words.push(word);
    $feedback.changedChatIds.add(word);
  });
  expect(reducer(undefined, action).words).toEqual(["a", "b", "c", "d"]);
  expect([...action.$feedback.changedChatIds]).toEqual(["a", "b", "c", "d"]);
  const words = reduceActions([action], (found, part) => (isActionOf(add, part) ? found + part.word : found), "");
  expect(words).toBe("abcd");
});

it("a slice stays the same object for actions of others, and refuses a second recipe", () => {
  const reducer = createSliceReducer({ count: 0 }).add(add, state => {
    state.count += 1;
  });
  const state = reducer(undefined, attachFeedback(add("a")));
  expect(state).toEqual({ count: 1 });
  // `toBe` compares identity: without a recipe the reducer hands back the very object it was
  // given, not an equal copy.
  expect(reducer(state, attachFeedback(other()))).toBe(state);
  expect(() => reducer.add(add, () => undefined)).toThrow('Reducer recipe for "test/add" is already defined');
});
