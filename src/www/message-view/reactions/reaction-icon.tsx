import { i18n } from "#shared/i18n/i18n.ts";
import { abbreviateNumber } from "#shared/text/abbreviate-number.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import "./reactions.css";

const block = appBlock("reaction");

const emoji = /^\p{Extended_Pictographic}$/u;

/** Many reactions are the code point of their emoji, which a screen reader names by itself. */
function getReactionName(type: number): string {
  const character = type <= 0x10ffff ? String.fromCodePoint(type) : "";
  return emoji.test(character) ? character : `${i18n("settings.reactions.title")} ${type}`;
}

/** Pictures that were drawn anew have a version, so that no cache holds on to the old one. */
function getReactionUrl(type: number): string {
  const version = getGlobalParam("reactions", {})[type];
  const fields = { type, size: "small" };
  if (!version) return appConfig.get("reactionUrl", fields);
  return appConfig.get("reactionWithVersionUrl", { ...fields, version: String(version) });
}

interface ReactionIconProps {
  readonly type: number;
  readonly count?: number | undefined;
  /** Pixels. */
  readonly size: number;
  /** The user's own. */
  readonly active?: boolean;
}

export const ReactionIcon = ({ type, count, size, active }: ReactionIconProps) => (
  <span className={block({ active })} data-test-tag="reaction">
    <RetryingImage
      src={getReactionUrl(type)}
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
