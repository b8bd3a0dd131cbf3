import { useSyncExternalStore } from "react";
import { Signal } from "#shared/signal/signal.ts";

const resizeDebounceMs = 50;

export interface Size {
  width: number;
  height: number;
}

const measure = (): Size => ({ width: window.innerWidth, height: window.innerHeight });

class WindowSize {
  readonly onResize = new Signal<Size>();
  size = measure();
  #timer = 0;

  constructor() {
    window.addEventListener("resize", () => {
      clearTimeout(this.#timer);
      this.#timer = window.setTimeout(() => this.updateLayout(), resizeDebounceMs);
    });
  }

  /** Also tells everybody to measure again when only the content has changed. */
  updateLayout(): void {
    this.size = measure();
    this.onResize.dispatch(this.size);
  }
}

let instance: WindowSize | undefined;
export const windowSize = {
  get: (): WindowSize => {
    instance ??= new WindowSize();
    return instance;
  },
};

const subscribe = (update: () => void) => {
  const { onResize } = windowSize.get();
  return onResize.subscribe(update);
};

const wholeSize = (size: Size) => size;

/** The window's size, or what the selector makes of it: a component renders again only when that changes. */
export function useWindowSize(): Size;
export function useWindowSize<T>(select: (size: Size) => T): T;
export function useWindowSize<T>(select: (size: Size) => T | Size = wholeSize) {
  return useSyncExternalStore(subscribe, () => select(windowSize.get().size));
}

export const useMinWindowWidth = (pixels: number): boolean => useWindowSize(({ width }) => width >= pixels);
export const useIsDesktopWidth = (): boolean => useMinWindowWidth(769);
