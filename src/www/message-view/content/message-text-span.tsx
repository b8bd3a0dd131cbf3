import { type KeyboardEvent, type MouseEvent, useMemo } from "react";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { isNothingSelected } from "#www/foundations/dom/selection-fragment.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import "#www/content/markup/message-markup.css";

const controls = "a[href], [data-guid], [data-command], [data-copy-next-node-content]";

/** The engine would select what is under the pointer, and the menu would be about that. */
function keepNothingSelected(event: MouseEvent) {
  if ((event.button === 2 || event.ctrlKey) && isNothingSelected()) event.preventDefault();
}

/** Enter presses people and commands as it does links. */
function pressByKey(event: KeyboardEvent) {
  const { target } = event;
  if (event.key !== "Enter" || !(target instanceof HTMLElement) || target.role !== "link") return;
  event.preventDefault();
  target.click();
}

/** Rendered words, in which links, people, commands and code can be pressed. Tab passes them by: the arrow keys go there. */
export function MessageTextSpan({ text }: { text: string }) {
  const { onUserClick, onCommandClick, onCopy } = useMessageContext();
  // A new object would write the words anew, and what is selected in them would be lost.
  const html = useMemo(() => ({ __html: text.replaceAll("<a ", '<a tabindex="-1" ') }), [text]);
  const onClick = (event: MouseEvent<HTMLElement>) => {
    const control = event.target instanceof Element && event.target.closest<HTMLElement>(controls);
    if (!control) return;
    event.preventDefault();
    // A press that ends a selection belongs to the selection.
    if (!isNothingSelected()) return;
    event.stopPropagation();
    const { guid, command } = control.dataset;
    if (control instanceof HTMLAnchorElement) openLink(control.href);
    else if (guid) onUserClick(guid);
    else if (command) onCommandClick(command);
    else onCopy(control.nextElementSibling?.textContent ?? "");
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the links and buttons in the text are what is pressed
    <span
      className="text"
      dir="auto"
      data-copyable
      onMouseDown={keepNothingSelected}
      onClick={onClick}
      onKeyDown={pressByKey}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the renderer of the markup escapes what people write
      dangerouslySetInnerHTML={html}
    />
  );
}
