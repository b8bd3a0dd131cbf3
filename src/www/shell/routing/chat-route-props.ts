import type { AppThunk, RootState } from "#www/state/types.ts";

export interface ChatRouteProps {
  /** Starts loading the chat while the store does not know it. */
  loader: () => AppThunk<Promise<unknown>>;
  selector: (state: RootState) => string | undefined;
  /** Message time in microseconds to open the chat at. */
  timestamp?: number | undefined;
  /** True while another step owns the route. */
  useMiddleware?: ((chatId: string | undefined, timestamp: number | undefined) => boolean) | undefined;
}
