/*
 * Draws a settings row with a native select. The choice belongs to the owner: it goes out through
 * onChange and is displayed once it comes back as selectedKey. A press on the select and a
 * finished choice are logged separately.
 */
import { useId } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { appBlock, uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import { SettingsRow } from "./settings-row.tsx";
import "#www/uikit/kit/input/input.css";

const block = appBlock("settings-row");
const inputBlock = uiBlock("input");

export interface SettingsOption {
  /**
   * Serves as React key and as option value, so it must be unique among the items.
   */
  key: string;
  label: string;
}

type SettingsSelectItemProps = Props<{
  label: string;
  description?: string;
  items: readonly SettingsOption[];
  selectedKey: string;
  onChange: (key: string) => void;
  isDisabled?: boolean;
  uiLoggerScope: string;
}>;

export function SettingsSelectItem(props: SettingsSelectItemProps) {
  const { label, description, items, selectedKey, onChange, isDisabled, uiLoggerScope } = props;
  const { hit } = useUiLogger(uiLoggerScope);
  // Links the row's text to the select, so a press on the text focuses it.
  const id = useId();
  return (
    <SettingsRow label={label} description={description} disabled={isDisabled} controlId={id}>
      <select
        id={id}
        className={inputBlock.mix(block("select"))}
        value={selectedKey}
        disabled={isDisabled}
        onPointerDown={() => hit("menu")}
        onChange={({ target }) => {
          // The value logged and passed on is the option's key, not its label.
          hit("click", { value: target.value });
          onChange(target.value);
        }}
      >
        {items.map(({ key, label: text }) => (
          <option key={key} value={key}>
            {text}
          </option>
        ))}
      </select>
    </SettingsRow>
  );
}
