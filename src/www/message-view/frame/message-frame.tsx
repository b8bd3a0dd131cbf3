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
  /** It came while the list was open. */
  readonly appearing?: boolean;
  readonly header?: ReactNode;
  readonly overlayControls?: ReactNode;
  /** What belongs to the message and stands under it. */
  readonly bottomSlot?: ReactNode;
  readonly children: ReactNode;
  readonly onClick?: ((event: MouseEvent<HTMLElement>) => void) | undefined;
  readonly onDoubleClick?: (() => void) | undefined;
}

/** The place of a message in the list: its side, its stack, and whether it is selected. */
export function MessageFrame({ active, selection, appearing, header, children, ...props }: MessageFrameProps) {
  const { own, compact, stack } = useMessageContext();
  const content = useRef<HTMLDivElement>(null);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the article around it takes the keys, the menu holds the same actions
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <div
      className={block({ own: own && !compact, compact, stack: stack ?? "start", active, selection, appearing })}
      onClick={selection ? props.onClick : undefined}
      onDoubleClick={event => {
        if (event.target === content.current) props.onDoubleClick?.();
      }}
    >
      <div className={block("content")} ref={content}>
        {props.overlayControls && <div className={block("overlay-controls")}>{props.overlayControls}</div>}
        {header}
        {children}
      </div>
      {props.bottomSlot}
    </div>
  );
}
