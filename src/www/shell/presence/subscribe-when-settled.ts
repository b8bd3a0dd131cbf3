const settleTime = 300;

/** What only flies past while a list is scrolled is not worth a request. Returns the way out. */
export function subscribeWhenSettled(subscribe: () => (() => void) | undefined): () => void {
  let unsubscribe: (() => void) | undefined;
  const timer = setTimeout(() => {
    unsubscribe = subscribe();
  }, settleTime);
  return () => {
    clearTimeout(timer);
    unsubscribe?.();
  };
}
