/*
 * Draws the emoji groups in one scrolling list with a row of tabs above it. Scrolling is what
 * drives the active tab: a click on a tab just scrolls to its group, and followScroll then works
 * out which group is at the top and reports it. The tabs, the sections in the scroller and the
 * indexes given to the parent all follow the order of groups, so the scroller may hold nothing but
 * one section per group.
 */
import { type CSSProperties, type KeyboardEvent, memo, useLayoutEffect, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { type Emoji, type EmojiGroup, recentEmojisTitleKey } from "./emoji-data.ts";
import "./emoji-grid.css";

const block = appBlock("emoji-grid");
/**
 * Used for the height of a group and for the arrows up and down, so it must match the number of
 * emojis drawn in a row.
 */
const columns = 9;
/**
 * Distances in the flat list of buttons; other keys have no entry and are left to the browser.
 */
const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };

interface GroupProps {
  readonly group: EmojiGroup;
  readonly onChoose: (emoji: string) => void;
}

/**
 * Out of the Tab order, or a keyboard user would have to pass every emoji to get through the grid.
 */
const EmojiButton = ({ emoji, onChoose }: { emoji: Emoji; onChoose: GroupProps["onChoose"] }) => (
  <button
    type="button"
    className={block("emoji")}
    tabIndex={-1}
    title={emoji.label}
    aria-label={emoji.label}
    onClick={() => onChoose(emoji.unicode)}
  >
    {emoji.unicode}
  </button>
);

/** The browser draws a group only while it is in view; until then it needs to know how high it is. */
const Group = memo(function Group({ group: { titleKey, emojis }, onChoose }: GroupProps) {
  // A last row that is not full still needs its height: 20 emojis in 9 columns take 3 rows. The
  // cast is there because the type knows no custom properties.
  const style = { "--component-emoji-rows": Math.ceil(emojis.length / columns) } as CSSProperties;
  return (
    <section className={block("group")} style={style} aria-label={i18n(titleKey)}>
      <h2 className={block("title")}>{i18n(titleKey)}</h2>
      <div className={block("emojis")}>
        {emojis.map(emoji => (
          <EmojiButton key={emoji.unicode} emoji={emoji} onChoose={onChoose} />
        ))}
      </div>
    </section>
  );
});

interface EmojiGridProps {
  readonly groups: readonly EmojiGroup[];
  /** The group that the grid opens at. */
  readonly firstActiveIndex: number;
  /** For whoever opened it by keyboard. */
  readonly takesFocus?: boolean | undefined;
  /**
   * Called when the group changes, not for the one that the grid opens at.
   */
  readonly onActiveChange: (index: number) => void;
  /**
   * Should stay the same function between renders, or every group is drawn again despite memo.
   */
  readonly onChoose: (emoji: string) => void;
}

/** All emojis under the names of their groups. Tab enters the grid, the arrows go from one to the next. */
export function EmojiGrid({ groups, firstActiveIndex, takesFocus, onActiveChange, onChoose }: EmojiGridProps) {
  const scroller = useRef<HTMLDivElement>(null);
  // The prop sets the start alone; changing it later does not move the grid.
  const [activeIndex, setActiveIndex] = useState(firstActiveIndex);

  const activate = (index: number) => {
    // Scroll events come in great numbers, and most leave the group as it was.
    if (index === activeIndex) return;
    setActiveIndex(index);
    onActiveChange(index);
  };
  const showGroup = (index: number) => scroller.current?.children[index]?.scrollIntoView();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only where it opens
  useLayoutEffect(() => {
    // The first group is at the top already.
    if (firstActiveIndex > 0) showGroup(firstActiveIndex);
    // Focuses the first emoji of the opening group; if the group is empty, the focus stays where
    // it was.
    if (takesFocus) scroller.current?.children[firstActiveIndex]?.querySelector("button")?.focus();
  }, []);
  const followScroll = () => {
    const { top = 0 } = scroller.current?.getBoundingClientRect() ?? {};
    const sections = [...(scroller.current?.children ?? [])];
    // The last section that starts at or above the upper edge is the one in view. With the edge at
    // 100 and sections at -300, 100.5 and 420, that is index 1; the extra pixel allows for such
    // fractions.
    const shown = sections.findLastIndex(section => section.getBoundingClientRect().top <= top + 1);
    // No match gives -1, which becomes the first group.
    activate(Math.max(0, shown));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (!step) return;
    // Otherwise the arrows would scroll the list as well as move the focus.
    event.preventDefault();
    const emojis = [...(scroller.current?.querySelectorAll("button") ?? [])];
    // Gives -1 while the scroller itself has the focus, so the right arrow then leads to the first
    // emoji.
    const index = emojis.findIndex(emoji => emoji.matches(":focus"));
    // Kept within the list: of 100 emojis, going down from index 97 ends at 99. With no emojis the
    // index is -1 and nothing is focused.
    emojis[Math.min(Math.max(index + step, 0), emojis.length - 1)]?.focus();
  };

  return (
    <div className={block()}>
      <div className={block("tabs")} role="toolbar" aria-label={i18n("emotions.title_emoji")}>
        {groups.map(({ titleKey, emojis: [first] }, index) => (
          <button
            key={titleKey}
            type="button"
            className={block("tab", { active: index === activeIndex })}
            title={i18n(titleKey)}
            aria-label={i18n(titleKey)}
            aria-pressed={index === activeIndex}
            onClick={() => showGroup(index)}
          >
            {titleKey === recentEmojisTitleKey ? <SpriteIcon id="time-outline" size="md" /> : first?.unicode}
          </button>
        ))}
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys move the focus between the buttons inside */}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the one place of the emojis in the Tab order */}
      <div ref={scroller} className={block("scroller")} tabIndex={0} onKeyDown={onKeyDown} onScroll={followScroll}>
        {groups.map(group => (
          <Group key={group.titleKey} group={group} onChoose={onChoose} />
        ))}
      </div>
    </div>
  );
}
