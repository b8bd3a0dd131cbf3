import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { ariaAttributes } from "#www/uikit/kit/aria-props.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./chat-bar.css";

const block = appBlock("chat-bar");

export type ChatBarLayoutProps = Props<{
  /** Above the messages, or below them. */
  place?: "top" | "bottom";
  border?: boolean;
  className?: ClassMixin;
  leftAddon?: ReactNode;
  rightAddon?: ReactNode;
  children?: ReactNode;
  onClick?: PressHandler;
  tabIndex?: number;
  /** Ids of the texts that name it. */
  labelledBy?: string;
  roleDescription?: string;
  opensDialog?: boolean;
  testTag?: string;
}>;

/** One strip of the frame: what it is about in the middle, what can be done with it at the sides. */
export function ChatBarLayout({ place = "top", border, className, leftAddon, rightAddon, ...bar }: ChatBarLayoutProps) {
  const name = ariaAttributes({ ARIALabelledBy: bar.labelledBy, ARIARoleDescription: bar.roleDescription });
  const details = bar.onClick ? (
    <Pressable onPress={bar.onClick}>
      <div
        className={block("details")}
        tabIndex={bar.tabIndex ?? 0}
        {...ariaAttributes({ ARIARole: "button", ARIAHasPopup: bar.opensDialog ? "dialog" : undefined })}
        {...name}
      >
        {bar.children}
      </div>
    </Pressable>
  ) : (
    <div className={block("details")}>{bar.children}</div>
  );
  return (
    <section
      className={block({ [place]: true, border }).mix(className)}
      data-test-tag={bar.testTag}
      {...(!bar.onClick && name)}
    >
      {leftAddon && <div className={block("addon")}>{leftAddon}</div>}
      {details}
      {rightAddon && <div className={block("addon")}>{rightAddon}</div>}
    </section>
  );
}

type TextProps = { readonly id?: string | undefined; readonly children: ReactNode };

export const FirstDescription = ({ id, children }: TextProps) => (
  <div id={id} className={block("title")} dir="auto">
    {children}
  </div>
);

export const SecondDescription = ({ id, children }: TextProps) => (
  <div id={id} className={block("text")} dir="auto">
    {children}
  </div>
);

export const QuoteMark = ({ children }: { children: ReactNode }) => <div className={block("quote")}>{children}</div>;

export const BarIcon = ({ icon }: { icon: IconId }) => <SpriteIcon id={icon} size="md" className={block("icon")} />;

export const BarImage = ({ url }: { url: string | undefined }) =>
  url ? <RetryingImage className={block("image")} src={url} alt="" /> : null;

type RemoveButtonProps = Props<{ onClick?: PressHandler; label?: string; tabIndex?: number; testTag?: string }>;

export const RemoveButton = ({ onClick, label = i18n("common.close"), tabIndex = 0, testTag }: RemoveButtonProps) => (
  <SpriteIconButton
    iconId="close-outline"
    size="md"
    onClick={onClick}
    ARIALabel={label}
    tabIndex={tabIndex}
    data-test-tag={testTag}
    uiLoggerScope="btn_close"
  />
);
