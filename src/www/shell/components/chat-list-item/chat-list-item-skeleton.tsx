/*
 * Draws two placeholder text lines, the second at half width, in a block of its own.
 */
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";

export function ChatListItemSkeleton() {
  return (
    <div className={appBlock("chat-list-item-skeleton")()}>
      <SkeletonTextLine />
      <SkeletonTextLine width="50%" />
    </div>
  );
}
