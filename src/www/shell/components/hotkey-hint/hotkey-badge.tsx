import type { Modifiers } from "#www/uikit/class-names/blocks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./hotkey-badge.css";

const block = appBlock("suggest-hotkey-item");

interface HotkeyBadgeProps {
  text: string;
  visible: boolean;
  /** Place in a row of badges, which appear one after another. */
  index?: number;
  modifiers?: Modifiers;
}

/** Names a key to those who see it; the others hear of it from the control itself. */
export const HotkeyBadge = ({ text, visible, index = 0, modifiers }: HotkeyBadgeProps) => (
  <span
    className={block({ visible, "has-modifier": text.length > 2, ...modifiers })}
    style={visible ? { transitionDelay: `${0.02 * index}s` } : undefined}
    aria-hidden="true"
  >
    {text}
  </span>
);
