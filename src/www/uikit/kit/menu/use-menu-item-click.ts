/*
 * Builds the click handler of a menu item from two parts handed to the logger's proxy: the
 * caller's callback with the payload added, and a step that closes the popup chain and records the
 * click. Closing hangs on `closePopupOnClick` and recording on `uiLoggerScope`, independently of
 * each other.
 */
import type { MouseEvent } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import type { Props } from "#www/uikit/props.ts";

export type MenuItemHandler<Payload = unknown> = (event: MouseEvent<HTMLElement>, payload: Payload) => void;

type MenuItemClickOptions<Payload> = Props<{
  onClick?: MenuItemHandler<Payload>;
  payload?: Payload;
  closePopupOnClick?: boolean;
  uiLoggerScope?: string;
}>;

/** Closes the popups first, so that what the item opens finds the window free. */
export function useMenuItemClick<Payload>(options: MenuItemClickOptions<Payload>) {
  const { onClick, payload, closePopupOnClick, uiLoggerScope } = options;
  const { closeAll } = usePopup();
  const { createProxyHandler } = useUiLogger(uiLoggerScope);
  return createProxyHandler<MouseEvent<HTMLElement>>(
    onClick &&
      (event => {
        // Keeps a chosen item's click from reaching handlers further out; an item without a
        // callback adds no such stop.
        event.stopPropagation();
        onClick(event, payload as Payload);
      }),
    hit => {
      if (closePopupOnClick) closeAll();
      if (uiLoggerScope) hit("click");
    },
  );
}
