/*
 * Shows text fields, switches and choices in their various states for the component page. The
 * switches hold state so that they can be operated; the other samples keep the values written
 * here. Controls without a visible label get an aria-label, which the accessibility test of the
 * page depends on.
 */
import { useState } from "react";
import { Label } from "#www/uikit/design/label/label.tsx";
import { TileGroup } from "#www/uikit/design/tile-group/tile-group.tsx";
import { Tumbler } from "#www/uikit/design/tumbler/tumbler.tsx";
import { Checkbox } from "#www/uikit/kit/checkbox/checkbox.tsx";
import { SwitchRow } from "#www/uikit/kit/form/form-switch-field.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Input } from "#www/uikit/kit/input/input.tsx";
import { Switch } from "#www/uikit/kit/switch/switch.tsx";
import { press, States } from "./states.tsx";

/**
 * A component of its own, since it needs a hook; FormSections takes it over as a section under the
 * same name.
 */
function Switches() {
  // One value drives four controls. "Off" shows its opposite and negates on the way back:
  // switching it on calls setOn(false), so "On" goes off, and the tumbler and the row follow.
  // SwitchRow gets setOn itself, while the others have to read the value from the event.
  const [isOn, setOn] = useState(true);
  return (
    <>
      <States>
        <Switch aria-label="On" checked={isOn} onChange={event => setOn(event.target.checked)} />
        <Switch aria-label="Off" checked={!isOn} onChange={event => setOn(!event.target.checked)} />
        <Switch aria-label="Small" mainSize="s" checked onChange={press} />
        <Switch aria-label="Saving" checked loading onChange={press} />
        <Switch aria-label="Locked" checked={false} disabled />
        <Tumbler
          aria-label="Sound"
          labelBefore="Off"
          labelAfter="On"
          size="md"
          checked={isOn}
          onChange={event => setOn(event.target.checked)}
        />
        <Tumbler aria-label="Locked" size="sm" disabled />
      </States>
      <SwitchRow text="Show typing notices" description="Others see when you write" checked={isOn} onChange={setOn} />
    </>
  );
}

/**
 * The fields have literal values, so the value passed in stays "Amsterdam" or "a b" whatever is
 * typed. The error text likewise is a fixed prop, not the outcome of a check.
 */
export const FormSections = {
  "Text fields": () => (
    <States>
      <Input aria-label="Name" placeholder="Name" />
      <Input aria-label="City" value="Amsterdam" clearable onTextChange={press} />
      <Input aria-label="Alias" value="a b" error="Letters, digits and hyphens only" onTextChange={press} />
      <Input aria-label="Locked" value="Locked" disabled />
      <Input
        aria-label="Search"
        placeholder="Search"
        secondary
        addonStart={<SpriteIcon id="search-outline" size="sm" />}
      />
      <Input aria-label="To" placeholder="To: " staticPlaceholder value="Anna" onTextChange={press} />
    </States>
  ),
  Switches,
  // The tile group is given "auto" as a fixed value, and its last item is disabled, so a chosen, a
  // free and a locked tile stand side by side.
  Choices: () => (
    <>
      <States>
        <Checkbox aria-label="Chosen" checked />
        <Checkbox aria-label="Not chosen" />
        <Checkbox aria-label="Locked" checked disabled />
        <Label htmlFor="field" required labelHint="Others see it in the member list">
          Display name
        </Label>
      </States>
      <TileGroup
        aria-label="Theme"
        isStretch
        isOneLine
        value="auto"
        items={[
          { value: "auto", label: "As on this computer", icon: <SpriteIcon id="laptop-outline" size="md" /> },
          { value: "light", label: "Light", icon: <SpriteIcon id="sun-outline" size="md" /> },
          { value: "dark", label: "Dark", icon: <SpriteIcon id="moon-outline" size="md" />, isDisabled: true },
        ]}
      />
    </>
  ),
};
