import type { AppThunk, RootState } from "#www/state/types.ts";

export interface ChatRouteProps {
  /** Brings the chat into the store; asked while the selector does not know it. */
  loader: () => AppThunk<Promise<unknown>>;
  selector: (state: RootState) => string | undefined;
  /** Message time in microseconds to open the chat at. */
  timestamp?: number | undefined;
  /** True while another step owns the route, for example on the way to another address. */
  useMiddleware?: ((chatId: string | undefined, timestamp: number | undefined) => boolean) | undefined;
  /** The user cannot have the chat. */
  onFailure: (error: unknown) => void;
}
