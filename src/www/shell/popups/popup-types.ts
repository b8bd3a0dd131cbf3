import type { ComponentType } from "react";
import type { PopupPivot, Rect, Sides } from "./place-popup.ts";

export type PopupType = "menu" | "menu-dropdown" | "dialog" | "sheet";

export interface PopupTransition {
  className?: string;
  duration: number;
}

export interface PopupTheme {
  theme?: string | undefined;
  brand?: string | undefined;
}

/** What a caller says about a popup; only the component is needed. */
export interface PopupDescriptor<Props extends object = object> {
  type?: PopupType | undefined;
  component: ComponentType<Props>;
  props?: Props | undefined;
  /** By which callers ask whether it is open. */
  name?: string | undefined;
  pivot?: PopupPivot | undefined;
  /** Widens the anchor on all sides. */
  containerPadding?: { vertical: number; horizontal: number } | undefined;
  offset?: Partial<Sides> | undefined;
  margin?: number | Partial<Sides> | undefined;
  transition?: PopupTransition | undefined;
  borderless?: boolean | undefined;
  relative?: boolean | undefined;
  compactViewProvided?: boolean | undefined;
  minHeight?: string | undefined;
  uiLoggerScope?: string | undefined;
  uiLoggerScopeParams?: Record<string, unknown> | undefined;
  themeSourceElement?: Element | undefined;
  scopedTheme?: PopupTheme | undefined;
  onBeforeClose?: (() => void) | undefined;
  onAfterClose?: (() => void) | undefined;
  /** Navigation and other popups' openers leave it open. */
  closableOnlyByUser?: boolean | undefined;
  doNotCloseOnClickToOverlay?: boolean | undefined;
}

export interface PopupAnchor {
  anchor?: Element | undefined;
  /** Stays highlighted while the popup is open. */
  contextMenuTarget?: Element | undefined;
  position?: { top: number; left: number } | undefined;
  positionBegin?: { top: number; left: number } | undefined;
  /** Depth of the popup under which a submenu opens. */
  parentDepth?: number | undefined;
}

/** One level of the popup chain as the store holds it. */
export interface PopupLevel extends Omit<PopupDescriptor, "component" | "props" | "themeSourceElement" | "type"> {
  component?: ComponentType<object>;
  props?: object;
  type: PopupType;
  bounds?: Rect;
  boundsBegin?: Rect;
  visible: boolean;
  openId: number;
  isSubpopup?: boolean;
  subpopup?: PopupLevel;
}
