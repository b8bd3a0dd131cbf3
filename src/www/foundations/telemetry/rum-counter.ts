type Params = Readonly<Record<string, unknown>>;

/** Times of the page and its operations. */
export interface RumCounter {
  getTime(): number;
  sendDelta(name: string, duration?: number, params?: Params): void;
  sendTimeMark(name: string, time?: number, addPerformanceMark?: boolean, params?: Params): void;
  sendRaf(name: string): void;
}

let counter: RumCounter | undefined;

/** Measures nothing until there is a monitoring service to tell. */
export const rumCounter: RumCounter = {
  getTime: () => counter?.getTime() ?? 0,
  sendDelta: (...args) => counter?.sendDelta(...args),
  sendTimeMark: (...args) => counter?.sendTimeMark(...args),
  sendRaf: name => counter?.sendRaf(name),
};

export function setRumCounter(newCounter: RumCounter | undefined): void {
  counter = newCounter;
}
