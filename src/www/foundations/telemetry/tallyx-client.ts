/*
 * Sends usage hits as JSON beacons, each with the counter id, a visitor id kept in a cookie, and
 * the context merged with its own params. The public methods differ in their flags and params, and
 * all end in `#send`, which does nothing without a counter id. `init` must therefore come before
 * whatever is to be counted.
 */
import { getCookie, setCookie } from "#www/foundations/storage/cookies.ts";

type Params = Readonly<Record<string, unknown>>;

interface PageParams {
  url: string;
  title: string;
  referrer: string;
}

export interface TallyxHit {
  counterId: string;
  browserInfo: Params;
  pageParams: Partial<PageParams>;
  params: Params;
}

export interface TallyxOptions {
  id?: string | undefined;
  /** Where hits go. */
  tallyxOrigin?: string;
  /** Sent with every hit. */
  params?: Params;
  userParams?: Params;
  debug?: (label: string, params: Params) => void;
}

const visitorCookie = "_tlx_uid";
const visitorCookieAge = 31536000;
const notBounceDelay = 15000;

/**
 * An existing cookie is returned as it is and its age isn't renewed, so an id lasts one year from
 * its making.
 */
function getVisitorId(): string {
  const known = getCookie(visitorCookie);
  if (known) return known;
  const random = crypto.getRandomValues(new Uint32Array(1))[0] ?? 0;
  // The time in milliseconds, then a number from 1000000 to 999999999. A random value of 999000005
  // leaves 5 and gives 1000005.
  const created = `${Date.now()}${1000000 + (random % 999000000)}`;
  setCookie(visitorCookie, created, { "max-age": visitorCookieAge });
  return created;
}

/** Counts what people use. Without an id it counts nothing, and nobody who counts is held up. */
export class TallyxClient {
  #counterId = "";
  #origin = "";
  #visitorId = "";
  #context: Params = {};
  #debug: TallyxOptions["debug"];
  readonly #onceGoals = new Set<string>();

  init({ id = "", tallyxOrigin = "", params = {}, userParams, debug }: TallyxOptions): void {
    this.#counterId = id;
    this.#origin = tallyxOrigin.replace(/\/$/, "");
    this.#debug = debug;
    this.setContext(params);
    // Without an id there is no visitor cookie and no timer, though the context above is kept.
    if (!id) return;
    // Has to be set before the first hit, which already carries it.
    this.#visitorId = getVisitorId();
    this.hit();
    this.params(params);
    if (userParams) this.userParams(userParams);
    setTimeout(() => this.notBounce(), notBounceDelay);
  }

  setContext(params: Params): void {
    // Adds to what is there; a key given again takes the new value.
    this.#context = { ...this.#context, ...params };
  }

  hit(page: Partial<PageParams> = {}, params?: Params): void {
    const { title, referrer } = document;
    // `page` is spread last, so a caller can replace just the referrer and keep the current
    // address and title.
    this.#send("hit", { ar: true, pv: true }, params, { url: location.href, title, referrer, ...page });
  }

  params(params: Params): void {
    this.#send("params", { ar: true, pa: true }, params);
  }

  event(name: string, params?: Params): void {
    this.#send(`event - ${name}`, { ar: true, pa: true }, { event: name, ...params });
  }

  userParams(params: Params): void {
    this.#send("userParams", { ar: true, pa: true }, { __tlxu: params });
  }

  setUserID(id: string): void {
    this.#send("setUserID", { ar: true, pa: true }, { __tlx: { user_id: id } });
    // Set after the hit, so that hit has the id only inside `__tlx`, and later ones carry it as
    // `user_id`.
    this.setContext({ user_id: id });
  }

  /** The callback runs as soon as the hit is on its way, or at once where none is sent. */
  reachGoal(goal: string, params?: Params, callback?: () => void): void {
    this.#send("reachGoal", { ar: true }, { eventName: goal, ...params });
    callback?.();
  }

  reachGoalOnce(goal: string, params?: Params, callback?: () => void): void {
    // A repeated goal does not run its callback either, so nothing that must happen each time may
    // depend on it.
    if (this.#onceGoals.has(goal)) return;
    this.#onceGoals.add(goal);
    this.reachGoal(goal, params, callback);
  }

  extLink(url: string): void {
    this.#send("extLink", { ar: true, ln: true }, { url });
  }

  notBounce(): void {
    this.#send("notBounce", { ar: true, nb: true });
  }

  #send(label: string, flags: Params, params: Params = {}, pageParams: Partial<PageParams> = {}): void {
    if (!this.#counterId) return;
    // Params of the call win over the context where both have a key.
    const merged = { ...this.#context, ...params };
    this.#debug?.(label, { ...pageParams, ...merged });
    const hit: TallyxHit = {
      counterId: this.#counterId,
      browserInfo: { ...flags, u: this.#visitorId },
      pageParams,
      params: merged,
    };
    // The browser queues a beacon and can deliver it after the page is gone, so a click on a
    // leaving link is not held up.
    navigator.sendBeacon(`${this.#origin}/tallyx/hit`, JSON.stringify(hit));
  }
}
