import { createRouteMatcher } from "#www/foundations/navigation/route-table.ts";
import { Counters } from "./counters.ts";
import { TimingCounter } from "./timing-counter.ts";

export interface NavigationStep {
  /** What started it. */
  source?: string | undefined;
  /** The first one of the page. */
  initial?: boolean | undefined;
  /** Milliseconds: when the user did something. */
  eventTimestamp?: number | undefined;
}

const named = (name: string) => () => name;
const unknown = () => undefined;
const getRouteKind = createRouteMatcher<string | undefined>({
  chats: named("chats"),
  scheduledMessages: named("chats"),
  user: named("user"),
  nickname: named("nickname"),
  alias: named("alias"),
  join: named("join"),
  autojoin: named("join"),
  link: named("unknown"),
  stickers: unknown,
  unknown,
});

/** Measures the way from a click to the open chat, through all the places that it leads over. */
class ChatOpenTimer {
  #pathname: string | undefined;
  #steps: readonly NavigationStep[] = [];
  #timing: TimingCounter | undefined;

  /** The places so far, for the log. */
  get events(): string {
    return this.#steps.flatMap(({ source }) => source ?? []).join(",");
  }

  navigate(pathname: string, step: NavigationStep, isRedirect = false): void {
    this.#pathname = pathname;
    if (isRedirect && this.#steps.length > 0) {
      this.#addStep(step);
      return;
    }
    this.#steps = [step];
    this.#timing = new TimingCounter("chat");
    this.#timing.start();
    this.#timing.setParam("route", getRouteKind({ pathname, hash: "" }) ?? "unknown");
  }

  /** Also for navigations that nobody announced, such as a step back. */
  handleLocationChange(pathname: string, step: NavigationStep): void {
    const known = this.#pathname;
    if (known !== undefined && (known.startsWith(pathname) || pathname.startsWith(known))) return;
    this.fail();
    if (getRouteKind({ pathname, hash: "" })) this.navigate(pathname, step);
  }

  /** Whatever comes next begins anew. */
  fail(): void {
    this.#timing = undefined;
    this.#steps = [];
  }

  onUserResolved = () => this.#addStep({ source: "user_resolved" });
  onChatResolved = () => this.#addStep({ source: "chat_resolved" });
  onFirstPageRequestStart = () => this.#send(Counters.CHATS.FIRST_PAGE_LOADING);
  onFirstPageRequestEnd = ({ fromCache }: { fromCache: boolean }) =>
    this.#send(Counters.CHATS.FIRST_PAGE_LOADED, { fromCache });
  /** What is loaded from now on did not keep the user waiting for the chat. */
  onChatOpened = () => {
    this.#send(Counters.CHATS.OPENED);
    this.#timing = undefined;
  };

  #addStep(step: NavigationStep): void {
    this.#steps = [...this.#steps, step];
  }

  #send(name: string, details: object = {}): void {
    const [first] = this.#steps;
    if (!this.#timing || !first) return;
    const { source, initial, eventTimestamp } = first;
    const params = { events: this.events, ...details };
    const sinceEvent = eventTimestamp && Date.now() - eventTimestamp;
    if (initial) {
      this.#timing.sendTimeMark(`${name}_initial`, undefined, params);
      if (sinceEvent) this.#timing.sendTimeMark(`${name}_${source}_initial`, sinceEvent, params);
    } else {
      this.#timing.sendDelta(name, undefined, params);
      if (sinceEvent) this.#timing.sendDelta(`${name}_${source}`, sinceEvent, params);
    }
  }
}

export const chatOpenTimer = new ChatOpenTimer();
