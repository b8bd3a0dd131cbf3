/*
 * Builds sample rows of icons, avatars, badges and status dots for a component page. Each property
 * is a section title paired with a function, so a section's elements are created when that
 * function is called, not on import. The icon rows loop over the keys of the drawing tables, so a
 * drawing added there appears here without an edit.
 */
import { CloseCircleIcon, InfoIcon, TickIcon, WarningIcon } from "#www/uikit/design/icons/icon-family.ts";
import { fileIconDrawings } from "#www/uikit/icons/file-icon-drawings.ts";
import { type IconName, iconDrawings } from "#www/uikit/icons/icon-drawings.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { CounterBadge, MentionBadge } from "#www/uikit/kit/badge/badge.tsx";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { UserStatusDot } from "#www/uikit/kit/user-status/user-status-dot.tsx";
import { States } from "./states.tsx";

const anna = { monogram: "AD", backgroundColor: "#9ce5fc", textColor: "#000" };
/**
 * The SVG is percent-encoded because a raw "#" in the fill colour would start the URL fragment and
 * cut the picture short.
 */
const picture =
  "data:image/svg+xml," +
  encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="#7a9" d="M0 0h9v9z"/></svg>',
  );

/**
 * The keys serve as section titles and are spread into one record with other groups, so a title
 * repeated elsewhere would replace one of the two.
 */
export const PictureSections = {
  Icons: () => (
    <>
      <States>
        {(Object.keys(iconDrawings) as IconName[]).map(name => (
          <SpriteIcon key={name} id={name} size="md" />
        ))}
      </States>
      <States>
        {(["xs", "sm", "md", "xl"] as const).map(size => (
          <SpriteIcon key={size} id="profile-outline" size={size} color="secondary" />
        ))}
        <SpriteIcon id="warning-outline" size="md" color="destructive" ARIALabel="Not sent" />
        {Object.keys(fileIconDrawings).map(type => (
          <FileIcon key={type} id={type} />
        ))}
        <InfoIcon />
        <WarningIcon variant="solid" size="sm" gradient="plus" />
        <TickIcon size="xs" />
        <CloseCircleIcon variant="solid" />
      </States>
    </>
  ),
  // The first row varies only the size. The second mixes availability, shape and picture source;
  // "data:image/png,broken" holds no decodable PNG, so that avatar exercises a picture that fails
  // to load.
  Avatars: () => (
    <>
      <States>
        {(["xxxs", "xxs", "xs", "s", "m", "xl", "xxl"] as const).map(size => (
          <Avatar key={size} {...anna} size={size} online />
        ))}
      </States>
      <States>
        <Avatar monogram="TW" backgroundColor="#6e41f5" textColor="#fff" availability="away" />
        <Avatar monogram="JF" backgroundColor="#3b3df5" textColor="#fff" availability="busy" />
        <Avatar monogram="NS" backgroundColor="#68c99e" textColor="#000" availability="do_not_disturb" view="rounded" />
        <Avatar {...anna} url={picture} onClick={() => {}} uiLoggerScope="avatar" ARIALabel="Anna" />
        <Avatar {...anna} url="data:image/png,broken" />
        <Avatar {...anna} forcePavona availability="do_not_disturb" />
        <Avatar {...anna} forcePavona url={picture} online view="rounded" />
      </States>
    </>
  ),
  "Badges and status": () => (
    <States>
      <CounterBadge count={2} />
      <CounterBadge count={1500} />
      <CounterBadge count={64} primary={false} />
      <CounterBadge count={7} size="s" />
      <MentionBadge />
      {(["default", "away", "busy", "do_not_disturb"] as const).map(status => (
        <UserStatusDot key={status} status={status} />
      ))}
    </States>
  ),
};
