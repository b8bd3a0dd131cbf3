import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { menuHorizontalPadding } from "#www/uikit/kit/menu/menu.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { openPopup } from "./open-popup.ts";
import { isPopupVisible } from "./popup-selectors.ts";
import type { PopupDescriptor } from "./popup-types.ts";

type Submenu<Props extends object> = Pick<PopupDescriptor<Props>, "component" | "props" | "uiLoggerScope"> & {
  name: string;
};

/** What makes a menu item open another menu beside it. */
export function useSubmenu<Props extends object>(submenu: Submenu<Props>) {
  const dispatch = useAppDispatch();
  const { depth } = usePopup();
  const isSubmenuOpen = useAppSelector(state => isPopupVisible(state, submenu.name));
  const open = ({ currentTarget }: { currentTarget: Element }) => {
    const containerPadding = { vertical: 0, horizontal: menuHorizontalPadding };
    dispatch(
      openPopup({ ...submenu, pivot: "submenu", containerPadding }, { anchor: currentTarget, parentDepth: depth }),
    );
  };
  return { withSubmenu: true, isSubmenuOpen, onMouseEnter: open };
}

const slantDelay = 200;

/** For the items beside it: the pointer may cross them on a slant on its way into the submenu. */
export function useCloseSubmenu() {
  const { closeSubpopup } = usePopup();
  return ({ currentTarget }: { currentTarget: Element }) => {
    setTimeout(() => {
      if (currentTarget.matches(":hover")) closeSubpopup();
    }, slantDelay);
  };
}
