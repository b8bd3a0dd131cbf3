import { useEffect, useState } from "react";

/** Follows the flag late, so that a short flicker never shows. */
export function useSteadyFlag(flag: boolean, onDelay = 200, offDelay = 500): boolean {
  const [steady, setSteady] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setSteady, flag ? onDelay : offDelay, flag);
    return () => clearTimeout(timer);
  }, [flag, onDelay, offDelay]);
  return steady;
}
