/*
 * Passes the window's uncaught errors, failed resources and unhandled rejections to the reporter.
 * `uncaughtException` switches all three on; the other two also have settings of their own, read
 * once when listening starts.
 */
import type { ErrorReporter } from "./error-reporter.ts";

type Reporter = Pick<ErrorReporter, "logError" | "logUncaught" | "settings">;

function describeRejection(reason: unknown) {
  const { stack, message, target } = reason as { stack?: string; message?: string; target?: { src?: string } };
  // A rejection may hold the event of a failed element, whose address tells more than the event
  // does.
  const additional: Record<string, unknown> = target?.src ? { src: target.src } : {};
  if (stack && message) return { message, stack, additional };
  const text = String(reason);
  // This text says nothing of a plain object, so the object itself goes along.
  if (text === "[object Object]") additional.unhandledObject = reason;
  return { message: text === "[object Event]" ? `event.type: ${(reason as Event).type}` : text, additional };
}

/** For the life of the page. */
export function listenToUncaughtErrors(reporter: Reporter): void {
  const { settings } = reporter;
  if (!settings.uncaughtException) return;

  window.addEventListener("error", event => {
    if (settings.preventError) event.preventDefault();
    reporter.logUncaught(event);
  });
  if (settings.resourceFails) {
    const reportResource = ({ target }: Event) => {
      // Script errors reach this listener too, but their target is the window.
      if (!(target instanceof Element)) return;
      const source = ["srcset", "src", "href"].map(name => target.getAttribute(name)).find(Boolean);
      const message = `${target.tagName || "UNKNOWN"} load error`;
      if (source) reporter.logError(undefined, { message, additional: { src: source } });
    };
    // Load errors of elements don't bubble, so the window sees them only while capturing.
    window.addEventListener("error", reportResource, true);
  }
  if (settings.unhandledRejection) {
    window.addEventListener("unhandledrejection", ({ reason }) => {
      // Taking properties from `null` or `undefined` would throw inside the handler.
      if (!reason) return;
      const { message, ...rest } = describeRejection(reason);
      reporter.logUncaught({ message: `Unhandled rejection: ${message}`, ...rest });
    });
  }
}
