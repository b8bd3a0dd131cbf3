import { useEffect, useState } from "react";

/** Hands an error of asynchronous work to the nearest error boundary. */
export function useThrowInRender(): (error: unknown) => void {
  const [failure, setFailure] = useState<{ error: unknown }>();
  useEffect(() => {
    if (failure) throw failure.error;
  }, [failure]);
  const [throwInRender] = useState(() => (error: unknown) => setFailure({ error }));
  return throwInRender;
}
