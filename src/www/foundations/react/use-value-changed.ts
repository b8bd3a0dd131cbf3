/*
 * Compares a value by identity with the last render's; the first gives false.
 */
import { useRef } from "react";

export function useValueChanged(value: unknown): boolean {
  const previous = useRef(value);
  const isChanged = previous.current !== value;
  previous.current = value;
  return isChanged;
}
