/*
 * Draws a card with a title, a description and an optional picture, and takes its element id and
 * its look for own messages from the context. With `onClick` the card becomes a button inside
 * `Pressable`; without it the same markup is returned bare.
 */
import type { ReactNode } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./quote-card.css";

const block = appBlock("quote-card");

interface QuoteCardProps {
  readonly title: string;
  readonly description: ReactNode;
  readonly image?: string | undefined;
  readonly onClick?: (() => void) | undefined;
}

/** Words of somebody else that this message answers. */
export function QuoteCard({ title, description, image, onClick }: QuoteCardProps) {
  const { own, ally } = useMessageContext();
  // Role and tab index are set only along with a handler, so an inert card is not announced as a
  // button.
  const card = (
    <div id={ally.forwards} className={block({ own })} role={onClick && "button"} tabIndex={onClick && -1}>
      {image && <RetryingImage className={block("image")} src={image} alt="" />}
      <div className={block("texts")}>
        <div className={block("title")} dir="auto">
          {title}
        </div>
        <div className={block("description")} dir="auto">
          {description}
        </div>
      </div>
    </div>
  );
  return onClick ? <Pressable onPress={onClick}>{card}</Pressable> : card;
}
