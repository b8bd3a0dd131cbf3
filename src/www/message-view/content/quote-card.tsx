import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./quote-card.css";

const block = appBlock("quote-card");

interface QuoteCardProps {
  readonly title: string;
  readonly description: string;
  readonly onClick?: (() => void) | undefined;
}

/** Words of somebody else that this message answers. */
export function QuoteCard({ title, description, onClick }: QuoteCardProps) {
  const { own, ally } = useMessageContext();
  const card = (
    <section id={ally.forwards} className={block({ own })}>
      <div className={block("title")} dir="auto">
        {title}
      </div>
      <div className={block("description")} dir="auto">
        {description}
      </div>
    </section>
  );
  return onClick ? <Pressable onPress={onClick}>{card}</Pressable> : card;
}
