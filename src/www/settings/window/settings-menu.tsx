/*
 * Draws the settings sections as a vertical tab list and reports the chosen one through
 * `onSelect`; which tab is active is decided outside. Only the active tab is in the Tab key order,
 * and the arrow keys move focus to the others. Moving focus with the arrows does not choose a
 * section: that takes a press.
 */
import { type KeyboardEvent, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import type { SettingsSection } from "#www/settings/navigation/settings-page-ids.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { nextIndexByArrowKey } from "#www/uikit/services/focus/focus-candidates.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import type { SettingsMenuSection } from "./settings-menu-sections.ts";
import "./settings-menu.css";

const block = appBlock("settings-menu");

interface SettingsMenuProps {
  /**
   * Put on the heading here, which names both the `nav` and the tab list.
   */
  titleId: string;
  sections: readonly SettingsMenuSection[];
  activeId: SettingsSection;
  onSelect: (id: SettingsSection) => void;
}

export function SettingsMenu({ titleId, sections, activeId, onSelect }: SettingsMenuProps) {
  const list = useRef<HTMLElement>(null);

  const moveFocus = (event: KeyboardEvent) => {
    // Tabs are read from the DOM in document order, so the arrows cross from one section into the
    // next as if it were a single list. The labels between them have another role and are passed
    // over.
    const tabs = [...(list.current?.querySelectorAll<HTMLElement>("[role=tab]") ?? [])];
    const index = tabs.indexOf(event.target as HTMLElement);
    const next = tabs[nextIndexByArrowKey(event, index, tabs.length, true)];
    // When no tab stands at the computed index, or it is the same tab, the event is left alone and
    // the browser's default action for the key still happens.
    if (!next || next === event.target) return;
    event.preventDefault();
    focusManager.setFocus(next);
  };

  return (
    <nav className={block()} aria-labelledby={titleId} ref={list}>
      <h2 className={block("title")} id={titleId}>
        {i18n("common.settings")}
      </h2>
      <div role="tablist" aria-orientation="vertical" aria-labelledby={titleId} onKeyDown={moveFocus}>
        {sections.map(({ labelKey, items }) => (
          <div key={labelKey} role="presentation">
            <div className={block("label")} role="presentation">
              {i18n(labelKey)}
            </div>
            {items.map(item => (
              <Pressable key={item.id} onPress={() => onSelect(item.id)}>
                <div
                  className={block("item", { active: item.id === activeId })}
                  role="tab"
                  aria-selected={item.id === activeId}
                  tabIndex={item.id === activeId ? 0 : -1}
                >
                  <SpriteIcon id={item.iconId} size="sm" />
                  {i18n(item.labelKey)}
                </div>
              </Pressable>
            ))}
          </div>
        ))}
      </div>
      <div className={block("version")}>{i18n("common.version", { version: getGlobalParam("version", "") })}</div>
    </nav>
  );
}
