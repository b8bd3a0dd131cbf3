import type { ReactNode } from "react";
import { Skeleton } from "#www/uikit/design/progress/skeleton.tsx";
import { type IconName, iconDrawings } from "#www/uikit/icons/icon-drawings.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { CounterBadge, MentionBadge } from "#www/uikit/kit/badge/badge.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Input } from "#www/uikit/kit/input/input.tsx";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";

const States = ({ children }: { children: ReactNode }) => <div className="component-page__states">{children}</div>;

const press = () => {};

export const sections: Record<string, () => ReactNode> = {
  Icons: () => (
    <States>
      {Object.keys(iconDrawings).map(name => (
        <SpriteIcon key={name} id={name as IconName} size="md" />
      ))}
      <SpriteIcon id="user-group-outline" size="xl" color="secondary" />
      <SpriteIcon id="warning-outline" size="sm" color="destructive" />
    </States>
  ),
  Buttons: () => (
    <>
      <States>
        <Button text="Cancel" onClick={press} />
        <Button text="Create" primary onClick={press} />
        <Button text="Delete" primary view="danger" onClick={press} />
        <Button text="Sending" primary loading onClick={press} />
        <Button text="Not now" disabled onClick={press} />
        <Button text="Learn more" withoutBackground onClick={press} />
      </States>
      <States>
        <SpriteIconButton iconId="settings-outline" ARIALabel="Settings" tabIndex={0} onClick={press} />
        <SpriteIconButton iconId="search-outline" ARIALabel="Search" tabIndex={0} highlighted onClick={press} />
        <SpriteIconButton iconId="send-solid" ARIALabel="Send" tabIndex={0} design="submit" onClick={press} />
        <SpriteIconButton iconId="camera-outline" ARIALabel="Camera" tabIndex={0} disabled onClick={press} />
        <SpriteIconButton iconId="reply-outline" tabIndex={0} onClick={press}>
          Reply
        </SpriteIconButton>
      </States>
    </>
  ),
  Avatars: () => (
    <States>
      {(["xxxs", "xxs", "xs", "s", "m", "xl", "xxl"] as const).map(size => (
        <Avatar key={size} size={size} monogram="AD" backgroundColor="#9ce5fc" textColor="#000" online />
      ))}
      <Avatar monogram="TW" backgroundColor="#6e41f5" textColor="#fff" availability="away" />
      <Avatar monogram="JF" backgroundColor="#3b3df5" textColor="#fff" availability="busy" />
      <Avatar monogram="NS" backgroundColor="#68c99e" textColor="#000" availability="do_not_disturb" view="rounded" />
    </States>
  ),
  Badges: () => (
    <States>
      <CounterBadge count={2} />
      <CounterBadge count={1500} />
      <CounterBadge count={64} primary={false} />
      <CounterBadge count={7} size="s" />
      <MentionBadge />
    </States>
  ),
  "Text fields": () => (
    <>
      <States>
        <Input aria-label="Name" placeholder="Name" />
        <Input aria-label="City" defaultValue="Amsterdam" value="Amsterdam" clearable />
        <Input aria-label="Alias" value="a b" error="Letters, digits and hyphens only" />
        <Input aria-label="Locked" value="Locked" disabled />
        <Input
          aria-label="Search"
          placeholder="Search"
          secondary
          addonStart={<SpriteIcon id="search-outline" size="sm" />}
        />
        <Input aria-label="To" placeholder="To: " staticPlaceholder value="Anna" />
      </States>
    </>
  ),
  Waiting: () => (
    <>
      <States>
        {(["xxs", "xs", "m", "l"] as const).map(size => (
          <Spinner key={size} size={size} ARIALabel="Loading" />
        ))}
        <Skeleton figure="circle" width={48} height={48} aria-label="Loading" />
      </States>
      <SkeletonTextLine width="60%" />
      <SkeletonTextLine width="40%" />
    </>
  ),
};
