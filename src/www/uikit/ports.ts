/** What the kit needs from modules above it; filled before the first render. */
export const uikitPorts = {
  /** Leaves the route of a closed screen for the chat list. */
  navigateToRoot: (): void => {},
};
