import { i18n } from "#shared/i18n/i18n.ts";
import { abbreviateNumber } from "#shared/text/abbreviate-number.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import "./reactions.css";

const block = appBlock("reaction");

const lastCodePoint = 0x1faff;

/** Most reactions are the code point of their emoji, which a screen reader names by itself. */
const getReactionName = (type: number) =>
  type <= lastCodePoint ? String.fromCodePoint(type) : `${i18n("settings.reactions.title")} ${type}`;

interface ReactionIconProps {
  readonly type: number;
  readonly count?: number | undefined;
  /** Pixels. */
  readonly size?: number;
  /** The user's own. */
  readonly active?: boolean;
}

export const ReactionIcon = ({ type, count, size = 20, active }: ReactionIconProps) => (
  <span className={block({ active })} data-test-tag="reaction">
    <RetryingImage
      src={appConfig.get("reactionUrl", { type, size: "small" })}
      alt={getReactionName(type)}
      className={block("image").toString()}
      width={size}
      height={size}
      draggable={false}
      data-test-tag="reaction-image"
    />
    {count !== undefined && (
      <span className={block("count")} data-test-tag="reaction-count">
        {abbreviateNumber(count)}
      </span>
    )}
  </span>
);
