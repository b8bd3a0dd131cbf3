/*
 * Checks the app history in a real browser, because steps back go through the page's own session
 * history and end in popstate events. All tests share one history object, so each first pushes the
 * places it needs and puts what it registers into undo. A step back arrives later, so every goBack
 * is followed by a wait before anything is checked.
 */
import { afterEach, expect, test, vi } from "vitest";
import { type AppHistory, getAppHistory, markModalInHistory, unmarkModalInHistory } from "./app-history.ts";

const history: AppHistory = getAppHistory();
const path = () => `${history.location.pathname} ${window.location.hash}`;
/** The engine takes its steps later: one for each step back, and another for one that is refused. */
async function takeSteps(count = 1) {
  for (let step = 0; step < count; step++) {
    // The timeout lets the test go on only after all listeners of that popstate have run.
    await new Promise(resolve => window.addEventListener("popstate", () => setTimeout(resolve), { once: true }));
  }
}
const undo: (() => void)[] = [];

afterEach(() => {
  for (const each of undo.splice(0)) each();
});

test("moves through hash routes and tells each place once", async () => {
  const seen: string[] = [];
  undo.push(history.listen(({ location, action }) => seen.push(`${action} ${location.pathname}`)));
  history.push("/chats/a");
  history.push("/chats/b");
  history.goBack();
  await takeSteps();
  expect(seen).toEqual(["PUSH /chats/a", "PUSH /chats/b", "POP /chats/a"]);
  expect(path()).toBe("/chats/a #/chats/a");
});

test("a blocker refuses a move or lets it pass, and stays armed", async () => {
  history.push("/chats/a");
  history.push("/chats/b");
  const blocker = vi.fn((_location, action: string) => action !== "POP");
  undo.push(history.block(blocker));
  history.goBack();
  // The browser has already gone to "/chats/a" when the refusal comes, so a second step brings it
  // back to "/chats/b".
  await takeSteps(2);
  expect(path()).toBe("/chats/b #/chats/b");
  history.push("/chats/c");
  expect(path()).toBe("/chats/c #/chats/c");
  history.goBack();
  await takeSteps(2);
  expect(path()).toBe("/chats/c #/chats/c");
  // One call for each move: the step that restores the place is not asked about, nor is the retry
  // of the push. The last POP shows that the blocker was armed again after the push.
  expect(blocker.mock.calls.map(([, action]) => action)).toEqual(["POP", "PUSH", "POP"]);
});

test("an open modal takes one step back, and leaves no place of its own behind", async () => {
  history.push("/chats/a");
  history.push("/chats/b");
  const seen = vi.fn();
  undo.push(history.listen(seen));
  markModalInHistory();
  history.goBack();
  await takeSteps();
  expect(path()).toBe("/chats/b #/chats/b");
  markModalInHistory();
  unmarkModalInHistory();
  await takeSteps();
  // Both ways off the mark, the user's step back and unmarkModalInHistory, stay on "/chats/b", so
  // listeners hear of neither.
  expect(seen).not.toHaveBeenCalled();
  history.goBack();
  await takeSteps();
  expect(path()).toBe("/chats/a #/chats/a");
});

test("closing a modal and going elsewhere is one move", async () => {
  history.push("/chats/a");
  markModalInHistory();
  unmarkModalInHistory();
  history.push("/chats/b");
  // The timer of unmarkModalInHistory was set first, so it has run by now. It found "/chats/b" in
  // the entry of the mark and took no step.
  await new Promise(resolve => setTimeout(resolve));
  expect(path()).toBe("/chats/b #/chats/b");
  history.goBack();
  await takeSteps();
  expect(path()).toBe("/chats/a #/chats/a");
});
