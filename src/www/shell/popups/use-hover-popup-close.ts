import { useCallback, useEffect, useRef } from "react";
import { popupActions } from "#www/state/slices/popup.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { isPopupVisible } from "./popup-selectors.ts";

const closeDelay = 300;

const closeIfVisible =
  (popupId: string): AppThunk =>
  (dispatch, getState) => {
    if (isPopupVisible(getState(), popupId)) dispatch(popupActions.close());
  };

interface HoverPopupClose {
  /** What the pointer rested on to open the popup. */
  target: Element | undefined;
  popupId: string;
  isNavigatedByKeyboard?: boolean;
  /** Leaving the target closes nothing until the pointer has been in the popup. */
  closeOnlyAfterInteract?: boolean;
}

/** Closes a popup that hovering opened, once the pointer has left both it and its target for a moment. */
export function useHoverPopupClose({
  target,
  popupId,
  isNavigatedByKeyboard = false,
  closeOnlyAfterInteract = false,
}: HoverPopupClose) {
  const dispatch = useAppDispatch();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isInside = useRef(false);
  const mayClose = useRef(!closeOnlyAfterInteract);

  const cancelClose = useCallback(() => clearTimeout(timer.current), []);
  const closeSoon = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => dispatch(closeIfVisible(popupId)), closeDelay);
  }, [dispatch, popupId]);

  useEffect(() => {
    if (!target || isNavigatedByKeyboard) return;
    const handleLeave = () => {
      if (!isInside.current && mayClose.current) closeSoon();
    };
    target.addEventListener("mouseover", cancelClose);
    target.addEventListener("mouseout", handleLeave);
    return () => {
      target.removeEventListener("mouseover", cancelClose);
      target.removeEventListener("mouseout", handleLeave);
    };
  }, [target, isNavigatedByKeyboard, cancelClose, closeSoon]);

  // A popup that is gone has nothing left to close.
  useEffect(() => cancelClose, [cancelClose]);

  return {
    handlePopupMouseEnter: useCallback(() => {
      isInside.current = true;
      mayClose.current = true;
      cancelClose();
    }, [cancelClose]),
    handlePopupMouseLeave: useCallback(() => {
      isInside.current = false;
      closeSoon();
    }, [closeSoon]),
  };
}
