/*
 * Draws a settings row whose whole content is one button: the label, then a chevron marked for
 * right-to-left layouts.
 */
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";

/**
 * The plain settings row uses the same block name, so a change to these class names concerns both.
 */
const block = appBlock("settings-row");

interface SettingsLinkItemProps {
  label: string;
  onPress: () => void;
  uiLoggerScope: string;
}

/** A row that leads to a page of its own. */
export const SettingsLinkItem = ({ label, onPress, uiLoggerScope }: SettingsLinkItemProps) => (
  <li className={block({ link: true })}>
    <Pressable onPress={onPress} uiLoggerScope={uiLoggerScope}>
      <button type="button" className={block("link")}>
        <span className={block("text")}>{label}</span>
        <SpriteIcon id="chevron-right-outline" size="sm" rtlSupport />
      </button>
    </Pressable>
  </li>
);
