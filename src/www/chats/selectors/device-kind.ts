/*
 * Sorts devices by one page parameter, so touch and tablet exclude each other.
 */
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

export const isTouchDevice = (): boolean => getGlobalParam("device") === "touch";
export const isTabletDevice = (): boolean => getGlobalParam("device") === "tablet";
