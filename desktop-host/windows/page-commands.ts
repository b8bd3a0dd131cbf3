/*
 * Turns editing and script calls into DevTools commands sent through the abstract command().
 * Editing calls return at once and drop failures, while executeJavaScript hands back its result or
 * rejects.
 */
import { EventEmitter } from "node:events";
import { copyImage } from "./copy-image.ts";
import type { WebContentsEvents } from "./web-contents-types.ts";

/** What the main process does to a page without having to know how that is going. */
export abstract class PageCommands extends EventEmitter<WebContentsEvents> {
  abstract command<T>(method: string, params?: object): Promise<T>;

  /**
   * Arrow functions keep their object, so they can be passed on as handlers.
   */
  undo = () => this.#edit("Undo");
  redo = () => this.#edit("Redo");
  cut = () => this.#edit("Cut");
  copy = () => this.#edit("Copy");
  paste = () => this.#edit("Paste");
  delete = () => this.#edit("Delete");
  selectAll = () => this.#edit("SelectAll");

  replaceMisspelling(text: string): void {
    this.command("Input.insertText", { text }).catch(() => {});
  }

  copyImageAt(x: number, y: number): void {
    // The function travels as its source text, so it can use nothing from its module. Number()
    // makes sure that plain numbers stand in the script, and the user gesture is there for the
    // clipboard.
    this.executeJavaScript(`(${copyImage})(${Number(x)}, ${Number(y)})`, true).catch(() => {});
  }

  focus(): void {
    this.command("Page.bringToFront").catch(() => {});
  }

  async executeJavaScript(expression: string, userGesture = false): Promise<unknown> {
    const { result, exceptionDetails } = await this.command<{
      result: { value: unknown };
      exceptionDetails?: { text: string };
    }>("Runtime.evaluate", { expression, awaitPromise: true, returnByValue: true, userGesture });
    // An exception in the page does not fail the command itself, so it is turned into a rejection
    // here.
    if (exceptionDetails) throw new Error(`Script failed to execute: ${exceptionDetails.text}`);
    return result.value;
  }

  #edit(command: string): void {
    this.command("Input.dispatchKeyEvent", { type: "rawKeyDown", commands: [command] }).catch(() => {});
  }
}
