/*
 * Drives the shared toast service through its signal and through its choice of error text. The
 * first test collects what a listener hears; the second loads a tiny English catalogue before it
 * asks for texts.
 */
import { expect, test } from "vitest";
import { update } from "#shared/i18n/i18n.ts";
import { type Toast, toastService } from "./toast-service.ts";

test("a text becomes a toast of its own, options keep what they say", () => {
  const shown: (Toast | undefined)[] = [];
  toastService.onNewToast.addListener(toast => shown.push(toast));
  toastService.show("Copied");
  toastService.show({ text: "Moved", timeout: 10_000 });
  toastService.hide();
  // The generated ids are left out of this match and compared below. The closing undefined comes
  // from hide.
  expect(shown).toMatchObject([{ text: "Copied", timeout: 3000 }, { text: "Moved", timeout: 10_000 }, undefined]);
  expect(shown[0]?.id).not.toBe(shown[1]?.id);
});

test("an error speaks the user's language where it can", () => {
  update("en", { error: { default: "Something went wrong", request: "No answer from {host}" } });
  const translated = Object.assign(new Error("ECONN"), { i18nKey: "error.request", i18nParams: { host: "api" } });
  expect(toastService.getErrorText(translated, "Failed")).toBe("No answer from api");
  // Without an i18nKey the fallback beats the message, and the message serves when there is no
  // fallback.
  expect(toastService.getErrorText(new Error("ECONN"), "Failed")).toBe("Failed");
  expect(toastService.getErrorText(new Error("ECONN"))).toBe("ECONN");
  expect(toastService.getErrorText("ECONN")).toBe("Something went wrong");
});
