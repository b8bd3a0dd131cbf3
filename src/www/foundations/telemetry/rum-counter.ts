type Params = Readonly<Record<string, unknown>>;

/** Times of the page and its operations. Without a monitoring service nothing is measured. */
export interface RumCounter {
  getTime(): number;
  sendDelta(counterId: string, duration: number, params?: Params): void;
  sendTimeMark(counterId: string, time?: number, addPerformanceMark?: boolean, params?: Params): void;
  sendRaf(counterId: string): void;
}

const silent = (): void => {};

export const rumCounter: RumCounter = {
  getTime: () => 0,
  sendDelta: silent,
  sendTimeMark: silent,
  sendRaf: silent,
};

export function setRumCounter(counter: RumCounter): void {
  Object.assign(rumCounter, counter);
}
