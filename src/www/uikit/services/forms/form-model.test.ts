/*
 * Takes one form through a silent update, a real change and a return to its start, reading both
 * flags after each step. `changed` follows the values, while `dirty` stays set once an update was
 * not silent.
 */
import { expect, test } from "vitest";
import { FormModel } from "./form-model.ts";

test("a form knows whether it differs from its start, and who touched it", () => {
  const form = new FormModel({ name: "", members: ["anna"], isPublic: true });
  const reasons: string[] = [];
  form.onChange.addListener(({ reason }) => reasons.push(reason));
  // A new array with equal content: the comparison is by value, so nothing counts as changed.
  form.update("members", ["anna"], true);
  expect([form.changed, form.dirty]).toEqual([false, false]);
  form.update("name", "Lunch");
  expect([form.changed, form.dirty]).toEqual([true, true]);
  form.updateAll({ name: "", isPublic: true });
  expect([form.changed, form.dirty]).toEqual([false, true]);
  expect(reasons).toEqual(["members", "name", "name,isPublic"]);
});
