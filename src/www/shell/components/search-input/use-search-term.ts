import { useCallback, useEffect, useRef, useState } from "react";

export interface SearchTermOptions {
  onFetch?: ((query: string) => void) | undefined;
  onInputUpdated?: ((text: string) => void) | undefined;
  onShow?: (() => void) | undefined;
  fetchOnMount?: boolean | undefined;
  debounce?: number | undefined;
  initValue?: string | undefined;
  value?: string | undefined;
}

/** The text of a search field, asked for only after a pause; an empty one at once. */
export function useSearchTerm(options: SearchTermOptions) {
  const { initValue = "", value, fetchOnMount } = options;
  const [term, setTerm] = useState(value ?? initValue);
  const latest = useRef(options);
  latest.current = options;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastValue = useRef(value);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first term is asked for on its own
  useEffect(() => {
    if (fetchOnMount) latest.current.onFetch?.(term);
    return () => clearTimeout(timer.current);
  }, []);

  useEffect(() => {
    if (value === undefined || value === lastValue.current) return;
    const previous = lastValue.current ?? "";
    lastValue.current = value;
    // What has been typed meanwhile is worth more than a late value from outside.
    setTerm(current => (current === previous ? value : current));
  }, [value]);

  const changeTerm = useCallback((text: string) => {
    const { onInputUpdated, onShow, onFetch, debounce = 250 } = latest.current;
    setTerm(text);
    onInputUpdated?.(text);
    clearTimeout(timer.current);
    if (!text) {
      onFetch?.("");
      return;
    }
    onShow?.();
    timer.current = setTimeout(() => latest.current.onFetch?.(text), debounce);
  }, []);

  return [term, changeTerm] as const;
}
