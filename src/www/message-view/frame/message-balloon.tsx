/*
 * Draws the bubble around a message's content and takes its look from the message context.
 * Controls are mounted only after the surrounding article reports a touch; outside such an article
 * the context stays false and they never appear.
 */
import { type ReactNode, type Ref, useContext } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { MessageTouchedContext } from "./message-article.tsx";
import "./message-balloon.css";

const block = appBlock("message-balloon");

interface MessageBalloonProps {
  /** Pictures fill the bubble up to its edge. */
  readonly fill?: boolean;
  readonly controls?: ReactNode;
  readonly children: ReactNode;
  readonly ref?: Ref<HTMLDivElement>;
}

/** The straight side of a message faces its author. */
export function MessageBalloon({ fill, controls, children, ref }: MessageBalloonProps) {
  const { own, compact, isTransparent } = useMessageContext();
  const isTouched = useContext(MessageTouchedContext);
  // The compact look leaves out the side and the fill and has no background, whatever
  // isTransparent says.
  const modifiers = compact ? { compact, transparent: true } : { own, fill, transparent: isTransparent };
  return (
    <div className={block(modifiers)} ref={ref}>
      {children}
      {isTouched && controls && <span className={block("controls")}>{controls}</span>}
    </div>
  );
}
