/*
 * Draws a settings row with a switch that keeps no state of its own. A toggle is logged and passed
 * to the owner, who answers with a new checked.
 */
import { type ChangeEvent, useId } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { Tumbler } from "#www/uikit/design/tumbler/tumbler.tsx";
import type { Props } from "#www/uikit/props.ts";
import { SettingsRow } from "./settings-row.tsx";

type SettingsSwitchItemProps = Props<{
  label: string;
  description?: string;
  name: string;
  checked: boolean;
  disabled?: boolean;
  onChange: (checked: boolean) => void;
  uiLoggerScope: string;
}>;

export function SettingsSwitchItem(props: SettingsSwitchItemProps) {
  const { label, description, name, checked, disabled, onChange, uiLoggerScope } = props;
  const { hit } = useUiLogger(uiLoggerScope);
  // The row's text points to this id with control- in front, so it reaches the switch only if
  // Tumbler gives its input that prefixed id.
  const id = useId();
  const handleChange = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // This is the state being switched to, not the one left.
    hit("switch", { value: target.checked });
    onChange(target.checked);
  };
  return (
    <SettingsRow label={label} description={description} disabled={disabled} controlId={`control-${id}`}>
      <Tumbler
        id={id}
        size="md"
        name={name}
        checked={checked}
        disabled={disabled}
        aria-label={label}
        onChange={handleChange}
      />
    </SettingsRow>
  );
}
