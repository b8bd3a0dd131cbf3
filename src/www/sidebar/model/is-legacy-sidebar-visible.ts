import { routeTable } from "#www/foundations/navigation/route-table.ts";

const listPaths: ReadonlySet<string> = new Set([routeTable.HOME_PATH, routeTable.CHATS_PATH]);

/** On these routes a narrow window shows the list; from 769 px on the column always shows. */
export const isLegacySidebarVisible = (pathname: string): boolean => listPaths.has(pathname);
