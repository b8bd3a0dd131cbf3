import { Counters } from "./counters.ts";
import { TimingCounter } from "./timing-counter.ts";

let timing: TimingCounter | undefined;

const send = (result: "show" | "fail") => () => {
  timing?.send(result);
  timing = undefined;
};

/** From the press that asks for the list of threads to the list. */
export const threadsListTiming = {
  entryPointClick(): void {
    timing = new TimingCounter(Counters.THREADS_LIST, ["show", "fail"]);
    timing.start();
  },
  onOpen: send("show"),
  onError: send("fail"),
};
