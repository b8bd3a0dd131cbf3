import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";

const block = appBlock("chat-list-skeleton");
const rowsOfOneScreen = 14;

/** Stands where the rows will be, in their heights, so that nothing moves when they come. */
export const ChatListSkeleton = ({ compact }: { compact: boolean }) => (
  <div className={block({ compact })} role="status" aria-label={i18n("common.loading")}>
    {Array.from({ length: rowsOfOneScreen }, (_, row) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: all rows are alike and none moves
      <div key={row} className={block("row")}>
        <span className={block("avatar")} />
        <span className={block("lines")}>
          <SkeletonTextLine />
          {!compact && <SkeletonTextLine />}
        </span>
      </div>
    ))}
  </div>
);
