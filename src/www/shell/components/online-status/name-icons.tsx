import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./name-icons.css";

interface NameIconsProps {
  /** What the person says of themselves. */
  readonly statusEmoji?: string | undefined;
  readonly statusTitle?: string | undefined;
  readonly isVerified?: boolean | undefined;
}

/** What stands behind a name, wherever it is shown. */
export const NameIcons = ({ statusEmoji, statusTitle, isVerified }: NameIconsProps) => (
  <>
    {statusEmoji && (
      <span role="img" aria-label={statusTitle} title={statusTitle}>
        {statusEmoji}
      </span>
    )}
    {isVerified && <SpriteIcon id="verified" size="sm" className={appBlock("verified-mark")()} />}
  </>
);
