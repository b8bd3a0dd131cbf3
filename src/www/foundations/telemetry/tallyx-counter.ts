type Params = Readonly<Record<string, unknown>>;

/** Usage analytics. A deployment without an analytics service keeps the silent one. */
export interface TallyxCounter {
  hit(params?: Params): void;
  params(params: Params): void;
  event(name: string, params?: Params): void;
  userParams(params: Params): void;
  setUserID(id: string): void;
  reachGoal(goal: string, params?: Params): void;
  extLink(url: string): void;
  notBounce(): void;
}

const silent = (): void => {};

export const tallyxCounter: TallyxCounter = {
  hit: silent,
  params: silent,
  event: silent,
  userParams: silent,
  setUserID: silent,
  reachGoal: silent,
  extLink: silent,
  notBounce: silent,
};

export function setTallyxCounter(counter: TallyxCounter): void {
  Object.assign(tallyxCounter, counter);
}
