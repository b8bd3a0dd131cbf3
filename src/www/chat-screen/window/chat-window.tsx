import { type DragEvent, type ReactNode, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Autofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { isSupportedImageFile, takeReadableFiles } from "./dropped-files.ts";
import "./chat-window.css";

const block = appBlock("chat");
const overlayBlock = appBlock("chat-overlay");

export interface ChatWindowProps {
  readonly chatId: string;
  readonly isThread: boolean;
  readonly threadOpenned?: boolean | undefined;
  readonly disableAutofocus?: boolean | undefined;
  readonly attachFilesEnabled?: boolean | undefined;
  readonly attachImagesEnabled?: boolean | undefined;
  readonly onDropFiles?: ((files: File[]) => void) | undefined;
  readonly children: ReactNode;
}

/** Counts the elements that a drag has entered, so that its way over children does not end it. */
function useFileDrop(props: ChatWindowProps) {
  const { attachFilesEnabled, attachImagesEnabled, onDropFiles } = props;
  const [isOver, setIsOver] = useState(false);
  const depth = useRef(0);
  const accepts = ({ dataTransfer }: DragEvent) =>
    !!onDropFiles && !!(attachFilesEnabled || attachImagesEnabled) && dataTransfer.types.includes("Files");
  const enter = (step: number) => {
    depth.current = Math.max(0, depth.current + step);
    setIsOver(depth.current > 0);
  };

  const onDrop = async (event: DragEvent) => {
    event.preventDefault();
    enter(-depth.current);
    if (!accepts(event)) return;
    const files = await takeReadableFiles(event.dataTransfer);
    if (files.length > 0) onDropFiles?.(attachFilesEnabled ? files : files.filter(isSupportedImageFile));
  };
  const handlers = {
    onDragOver: (event: DragEvent) => event.preventDefault(),
    onDragEnter: (event: DragEvent) => accepts(event) && enter(1),
    onDragLeave: (event: DragEvent) => accepts(event) && enter(-1),
    onDrop: (event: DragEvent) => void onDrop(event),
  };
  return { isOver, handlers };
}

/** The pane of one chat or thread: a region of the page that takes the focus, and files that are dropped on it. */
export function ChatWindow(props: ChatWindowProps) {
  const { chatId, isThread, threadOpenned, disableAutofocus, children } = props;
  const { isOver, handlers } = useFileDrop(props);
  const element = useRef<HTMLElement>(null);
  return (
    <Autofocus scope={chatId} focusRef={element} updateOn={chatId} forceActivateTrap disabled={disableAutofocus}>
      <section
        ref={element}
        className={block({ "thread-openned": threadOpenned })}
        aria-label={i18n(isThread ? "chat.a11y.thread" : "chat.a11y.chat")}
        data-test-tag={isThread ? "thread-window" : "chat-window"}
        {...handlers}
      >
        {children}
        {isOver && (
          <div className={overlayBlock({ visible: true })}>
            <span className={overlayBlock("title")}>{i18n("chat.drop_area_text")}</span>
          </div>
        )}
      </section>
    </Autofocus>
  );
}
