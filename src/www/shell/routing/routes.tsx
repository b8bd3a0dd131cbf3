import type { ReactNode } from "react";
import type { RouteParams } from "#www/foundations/navigation/match-route.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { isScreenBuilt, type ScreenName } from "#www/shell/built-screens.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";

interface Route {
  pattern: string;
  screen: ScreenName;
  render: (params: RouteParams) => ReactNode;
}

/** The first route that fits wins, so the order counts. */
const routes: readonly Route[] = [
  { pattern: routeTable.HOME_PATH, screen: "home", render: () => <Screen name="home" /> },
  { pattern: routeTable.CHATS_PATH, screen: "home", render: () => <Screen name="home" /> },
  {
    pattern: routeTable.CHAT_PATH,
    screen: "chat",
    render: ({ id = "" }) => <Screen name="chat" chatId={id} />,
  },
];

export const getBuiltRoutes = (): readonly Route[] => routes.filter(({ screen }) => isScreenBuilt(screen));
