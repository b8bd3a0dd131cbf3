/*
 * Checks that the access errors mask an invite hash in what they log, recognise threads and share
 * one base class.
 */
import { expect, it } from "vitest";
import { ChatAccessDeniedError, ChatAccessError, ChatNotFoundError, JoinRequiredError } from "./chat-access-errors.ts";

it("never logs an invite hash", () => {
  const error = new ChatNotFoundError({ inviteHash: "secret" }, "error.default");
  expect(JSON.stringify(error.loggerFields)).not.toContain("secret");
  expect(error.loggerFields).toMatchObject({ source: "backend", level: "info", additional: { inviteHash: "masked" } });
  // The error itself keeps the real hash; the mask belongs to the logged copy alone.
  expect(error.id.inviteHash).toBe("secret");
});

it("knows a refused thread by either id, and belongs to one family", () => {
  expect(new ChatAccessDeniedError({ threadId: "t.1.a_b" }).isThread()).toBe(true);
  // A thread id may also arrive in the plain `chatId` field.
  expect(new ChatAccessDeniedError({ chatId: "t.1.a_b" }).isThread()).toBe(true);
  expect(new ChatAccessDeniedError({ chatId: "a_b" }).isThread()).toBe(false);
  expect(ChatAccessError.is(new JoinRequiredError({ chatId: "g.0.x", title: "x" }, "h"))).toBe(true);
});
