/*
 * Remembers the current and previous locations in module state, fed by a history listener that
 * passes every change on.
 */
import type { AppHistory, Location } from "#www/foundations/navigation/app-history.ts";

let current: Location | undefined;
let previous: Location | undefined;

/** The last place with another path than the current one. */
export const getPreviousLocation = (): Location | undefined => previous;

export function followVisitedLocations(history: AppHistory, onChange: (location: Location) => void): void {
  current = history.location;
  history.listen(({ location }) => {
    // A change of hash or state alone keeps the previous place, so going back still leads to
    // another path.
    if (location.pathname !== current?.pathname) {
      previous = current;
    }
    current = location;
    onChange(location);
  });
}
