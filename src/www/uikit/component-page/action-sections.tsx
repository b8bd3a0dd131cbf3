/*
 * Shows buttons and tabs in their various states for the component page. ActionSections maps a
 * section's name to a component without props, the form in which ComponentPage renders its
 * sections. Most samples have fixed props and share the press handler; the tab bar alone holds
 * state, so that a tab can really be chosen. Icon buttons without visible text carry an ARIALabel,
 * while those with text as children go without one.
 */
import { useState } from "react";
import { ButtonClear } from "#www/uikit/design/button/button-clear.tsx";
import { ButtonClose } from "#www/uikit/design/button/button-close.tsx";
import { DesignButton } from "#www/uikit/design/button/design-button.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { SimpleTabBar } from "#www/uikit/kit/tabs/tab-bar.tsx";
import { longName, press, States } from "./states.tsx";

/**
 * Wraps the tab bar because its active index is controlled from outside: without the state here a
 * click would leave the chosen tab as it was.
 */
function Tabs({ vertical = false, stretch = false }) {
  // Indexes start at 0, so 1 selects "Unread" at first. State belongs to one instance, and the
  // bars on the page change independently of one another.
  const [activeIndex, setActive] = useState(1);
  return (
    <SimpleTabBar
      ARIALabel="Folders"
      items={["All", "Unread", "Work", "Library", "Neighbours"]}
      activeIndex={activeIndex}
      vertical={vertical}
      stretch={stretch}
      onClick={(_event, index) => setActive(index)}
    />
  );
}

/**
 * Names with a space need quotes as keys. The values are components rather than ready elements, so
 * they can be rendered in more than one place, and a stateful sample then gets its own state in
 * each.
 */
export const ActionSections = {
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
      <ButtonsRow status="Saved">
        <Button text="Cancel" onClick={press} />
        <Button text={longName} primary onClick={press} />
      </ButtonsRow>
    </>
  ),
  "Icon buttons": () => (
    <States>
      <SpriteIconButton iconId="settings-outline" ARIALabel="Settings" tabIndex={0} onClick={press} />
      <SpriteIconButton iconId="search-outline" ARIALabel="Search" tabIndex={0} highlighted onClick={press} />
      <SpriteIconButton iconId="send-solid" ARIALabel="Send" tabIndex={0} design="submit" onClick={press} />
      <SpriteIconButton iconId="trash-outline" ARIALabel="Delete" tabIndex={0} disabled onClick={press} />
      <SpriteIconButton iconId="reply-outline" tabIndex={0} onClick={press}>
        Reply
      </SpriteIconButton>
      <SpriteIconButton iconId="search-outline" tabIndex={0} vertical smallText onClick={press}>
        Find
      </SpriteIconButton>
    </States>
  ),
  "Design buttons": () => (
    <States>
      {(["brand", "neutral", "neutral-transparent", "clear", "danger"] as const).map(view => (
        <DesignButton key={view} view={view}>
          Continue
        </DesignButton>
      ))}
      <DesignButton view="brand" isPending>
        Continue
      </DesignButton>
      <DesignButton isDisabled>Continue</DesignButton>
      <DesignButton isChecked>Bold</DesignButton>
      <ButtonClose aria-label="Close" />
      <ButtonClose back aria-label="Back" />
      <ButtonClear />
    </States>
  ),
  // The key and the function above share a name, but the JSX inside refers to the function: a
  // property name creates no variable, so nothing calls itself here.
  Tabs: () => (
    <>
      <Tabs />
      <Tabs stretch />
      <Tabs vertical />
    </>
  ),
};
