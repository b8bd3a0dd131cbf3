/*
 * Assembles the settings dialog: the container picks the starting page, `SettingsNavigator` holds
 * the current one, and the layout draws the frame around the component found in `settingsPages`.
 * The layout has to sit inside the navigator, since it reads the navigation from its context. Back
 * follows the navigator on a subpage; on a section it turns a narrow window to the menu.
 */
import { useEffect, useState } from "react";
import {
  defaultSettingsSection,
  getParentSection,
  type SettingsPageId,
} from "#www/settings/navigation/settings-page-ids.ts";
import { keepPageInRoute } from "#www/settings/navigation/settings-route-page.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { SettingsFrame, type SettingsScreen } from "./settings-frame.tsx";
import { getSettingsMenu } from "./settings-menu-sections.ts";
import { useSettingsNavigation } from "./settings-navigation-context.ts";
import { SettingsNavigator } from "./settings-navigator.tsx";
import { settingsPages } from "./settings-pages.tsx";

const isOffered = (pageId: SettingsPageId): boolean => Object.hasOwn(settingsPages, pageId);
/**
 * Built once when the module loads, so `isOffered` has to be defined above it.
 */
const menu = getSettingsMenu(isOffered);

function SettingsWindowLayout({ initialScreen }: { initialScreen: SettingsScreen }) {
  const { isViewActive } = useViewControls();
  const { currentPageId, openMenuPage, back, close } = useSettingsNavigation();
  // `initialScreen` counts on the first render only; later changes come from choosing a section or
  // going back.
  const [narrowScreen, setNarrowScreen] = useState(initialScreen);
  useEffect(() => keepPageInRoute(currentPageId), [currentPageId]);
  // Undefined for an id without an entry in the table; the page area then stays empty.
  const Page = settingsPages[currentPageId];
  return (
    <SettingsFrame
      menu={menu}
      activeSection={getParentSection(currentPageId)}
      narrowScreen={narrowScreen}
      onSelect={section => {
        openMenuPage(section);
        setNarrowScreen("view");
      }}
      onBack={back ?? (() => setNarrowScreen("menu"))}
      onClose={isViewActive ? close : undefined}
    >
      {Page && <Page />}
    </SettingsFrame>
  );
}

interface SettingsWindowProps {
  pageId?: SettingsPageId | undefined;
  params?: object | undefined;
}

/** The settings dialog: a menu of sections beside the page of the chosen one. */
export function SettingsWindowContainer({ pageId, params }: SettingsWindowProps) {
  const { close } = useViewControls();
  // A page without an entry counts as not asked for, so a narrow window starts on the menu, with
  // the default section as current page. `asked` is also the key below: asking for another page
  // remounts the navigator with a fresh history.
  const asked = pageId && isOffered(pageId) ? pageId : undefined;
  return (
    <SettingsNavigator
      key={asked ?? "settings-menu"}
      initialPageId={asked ?? defaultSettingsSection}
      initialPageParams={params}
      onClose={close}
    >
      <SettingsWindowLayout initialScreen={asked ? "view" : "menu"} />
    </SettingsNavigator>
  );
}
