/*
 * Shows a message box as a small HTML page and resolves with the index of the chosen button. The
 * page reports a click or the Escape key through the "answer" binding, and closing the window
 * counts as cancelling. The window stays hidden until its content has been measured and its height
 * set.
 */
import { session } from "#host/engine/session.ts";
import { PageWindow } from "./page-window.ts";

export interface MessageBoxOptions {
  type?: "none" | "info" | "error" | "question" | "warning";
  message: string;
  detail?: string;
  title?: string;
  buttons?: string[];
  defaultId?: number;
  cancelId?: number;
}

/**
 * Turns "<" into "&#60;", for instance, which works in element text and in double-quoted
 * attributes alike.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`);
const width = 440;

/**
 * With a title, the title is the heading and the message a paragraph below it; without one, the
 * message itself is the heading. A button's value is its index, and clicks on elements without a
 * value are ignored.
 */
const buildPage = ({
  title = "",
  message,
  detail = "",
  buttons = ["OK"],
  defaultId = 0,
  cancelId = 0,
}: MessageBoxOptions) => `
<!doctype html><meta charset="utf-8"><link rel="icon" href="data:,"><title>${escapeHtml(title || message)}</title>
<style>
  :root { color-scheme: light dark; font: 14px/20px system-ui, sans-serif; }
  body { margin: 0; padding: 24px; background: light-dark(#fff, #1a2224); color: light-dark(#182427, #e2eaea); }
  h1 { margin: 0 0 8px; font-size: 16px; line-height: 20px; }
  p { margin: 0 0 8px; white-space: pre-wrap; overflow-wrap: anywhere; }
  footer { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; padding-top: 16px; }
  button { font: inherit; min-height: 32px; padding: 0 16px; border: 0; border-radius: 8px;
    background: light-dark(#e8f0ef, #2f3a3d); color: inherit; }
  button[autofocus] { background: light-dark(#005a6b, #77ced8); color: light-dark(#fff, #0f1517); }
  button:focus-visible { outline: 2px solid light-dark(#005a6b, #77ced8); outline-offset: 2px; }
</style>
<main role="alertdialog" aria-labelledby="title">
  <h1 id="title">${escapeHtml(title || message)}</h1>
  ${title ? `<p>${escapeHtml(message)}</p>` : ""}${detail ? `<p>${escapeHtml(detail)}</p>` : ""}
  <footer>${buttons
    .map(
      (text, index) =>
        `<button value="${index}"${index === defaultId ? " autofocus" : ""}>${escapeHtml(text)}</button>`,
    )
    .join("")}</footer>
</main>
<script>
  addEventListener("click", event => event.target.value !== undefined && answer(event.target.value));
  addEventListener("keydown", event => event.key === "Escape" && answer("${cancelId}"));
  document.querySelector("[autofocus]")?.focus();
</script>`;

/** The engine has no dialogs of its own for us, so each one is a small page in a window. */
export async function showMessageBox(options: MessageBoxOptions): Promise<{ response: number }> {
  const window = new PageWindow(session.defaultSession, { width, height: 240, show: false });
  const contents = window.webContents;
  // Has to be named before loadURL opens the page, because bindings are installed during opening.
  contents.bindings.push("answer");
  // The first answer settles the promise, so the "closed" event of the destroy() below changes
  // nothing. Closing without an answer gives cancelId, or 0 if there is none.
  const answered = new Promise<number>(resolve => {
    contents.on("binding", (name, value) => name === "answer" && resolve(Number(value)));
    window.once("closed", () => resolve(options.cancelId ?? 0));
  });
  contents.hostPage = buildPage(options);
  await contents.loadURL("https://files/.host/dialog");
  // Adds the window's frame to the content: a body of 180 with an outer height of 240 and an inner
  // one of 210 gives 210.
  const height = await contents.executeJavaScript("document.body.offsetHeight + outerHeight - innerHeight");
  window.resize(width, Number(height));
  window.show();
  window.focus();
  const response = await answered;
  window.destroy();
  return { response };
}
