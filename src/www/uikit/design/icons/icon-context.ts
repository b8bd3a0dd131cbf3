/*
 * Lets a container choose the size and gradient for the icons inside it.
 */
import { createContext, useContext } from "react";
import type { GradientName } from "./icon-gradients.ts";

export type DesignIconSize = "lg" | "md" | "sm" | "xs" | "xxs";

export interface IconSettings {
  size?: DesignIconSize | undefined;
  gradient?: GradientName | undefined;
}

/** What a notification, badge or button decides for the icons inside it. */
export const IconContext = createContext<IconSettings>({});
IconContext.displayName = "IconContext";

/**
 * The icon's own size wins, then the context, then the fallback: undefined inside { size: "sm" }
 * with fallback "md" gives "sm".
 */
export const useIconSize = (size: DesignIconSize | undefined, fallback: DesignIconSize): DesignIconSize => {
  const fromContext = useContext(IconContext).size;
  return size ?? fromContext ?? fallback;
};
