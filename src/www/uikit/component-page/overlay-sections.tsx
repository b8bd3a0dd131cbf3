/*
 * Shows menus, a modal panel and notices for the component page. They are rendered in the normal
 * flow, without a control that opens them, so their look can be seen at once in both themes. The
 * handlers are the shared press, and no state is held.
 */
import { DesignButton } from "#www/uikit/design/button/design-button.tsx";
import { Empty } from "#www/uikit/design/empty/empty.tsx";
import { Text } from "#www/uikit/design/text/text.tsx";
import { TooltipTrigger } from "#www/uikit/design/tooltip/tooltip-trigger.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";
import { MediaLoadError } from "#www/uikit/kit/media-load-error/media-load-error.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { ModalPanel, ModalPanelContent } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { longName, press, States } from "./states.tsx";

/**
 * The panel's wrapper limits its width to 400 pixels, as it would otherwise be free to take the
 * width of the section.
 */
export const OverlaySections = {
  // The items cover a plain, a disabled, a selected and a destructive entry. "Forward" is given
  // isSubmenuOpen as a fixed prop, so its open state shows without a submenu being rendered here.
  Menu: () => (
    <Menu ARIALabel="Message">
      <MenuItem text="Reply" leftAddon={<SpriteIcon id="reply-outline" size="sm" />} onClick={press} />
      <MenuItem text="Forward" leftAddon={<SpriteIcon id="forward-outline" size="sm" />} withSubmenu isSubmenuOpen />
      <MenuItem text={longName} description="Last used yesterday" selected onClick={press} />
      <MenuItem text="Pin" disabled onClick={press} />
      <ListSeparator padded />
      <MenuItem text="Delete" leftAddon={<SpriteIcon id="trash-outline" size="sm" />} destructive onClick={press} />
    </Menu>
  ),
  "Modal panel": () => (
    <div style={{ maxInlineSize: 400 }}>
      <ModalPanel title="New chat" autoheight>
        <ModalPanelContent>
          <Text as="p">Choose who takes part. You can add others later.</Text>
          <Button text="Create" primary expanded onClick={press} />
        </ModalPanelContent>
      </ModalPanel>
    </div>
  ),
  // The load error sits in a dark wrapper of its own, so it appears on a dark ground in the light
  // half of the page too. The tooltip's text is passed to its trigger, and the button is what the
  // section shows in its place.
  Notices: () => (
    <States>
      <TooltipTrigger content="Everybody in the chat sees it">
        <DesignButton>Point here</DesignButton>
      </TooltipTrigger>
      <Empty
        title="No chats yet"
        description="Find a colleague and write the first message."
        button={<DesignButton view="brand">Find people</DesignButton>}
      />
      <div data-theme="dark" style={{ background: "var(--surface-well)" }}>
        <MediaLoadError name="plan.pdf" onRetry={press} />
      </div>
    </States>
  ),
};
