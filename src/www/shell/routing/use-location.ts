/*
 * Lets a component read the app history's current location and render again when the history
 * reports a change.
 */
import { useSyncExternalStore } from "react";
import { getAppHistory, type Location } from "#www/foundations/navigation/app-history.ts";

const subscribe = (notify: () => void) => getAppHistory().listen(notify);
const getLocation = () => getAppHistory().location;

export const useLocation = (): Location => useSyncExternalStore(subscribe, getLocation);
