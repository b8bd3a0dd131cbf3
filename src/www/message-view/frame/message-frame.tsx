import type { MouseEvent, ReactNode } from "react";
import { useRef } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./message-frame.css";

const block = appBlock("message-frame");

interface MessageFrameProps {
  /** Selected, or just jumped to. */
  readonly active?: boolean;
  /** Messages are being selected in this list. */
  readonly selection?: boolean;
  readonly header?: ReactNode;
  readonly children: ReactNode;
  readonly onClick?: ((event: MouseEvent<HTMLElement>) => void) | undefined;
  readonly onDoubleClick?: (() => void) | undefined;
}

/** The place of a message in the list: its side, its stack, and whether it is selected. */
export function MessageFrame({ active, selection, header, children, onClick, onDoubleClick }: MessageFrameProps) {
  const { own, stack } = useMessageContext();
  const content = useRef<HTMLDivElement>(null);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the article around it takes the keys, the menu holds the same actions
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <div
      className={block({ own, stack: stack ?? "start", active, selection })}
      onClick={selection ? onClick : undefined}
      onDoubleClick={event => {
        if (event.target === content.current) onDoubleClick?.();
      }}
    >
      <div className={block("content")} ref={content}>
        {header}
        {children}
      </div>
    </div>
  );
}
