import { MainZeroScreen } from "#www/home-hub/zero-screens/main-zero-screen.tsx";

/** What the start route shows beside the chat list. */
export const HomeScreen = () => <MainZeroScreen />;
