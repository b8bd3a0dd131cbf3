/*
 * Decides whether another try is allowed and, for a hard relaunch, restarts the application with
 * the count and the time of the first try as switches. The new process reads them back in the
 * constructor, so the limit holds across restarts.
 */
import { app } from "electron";
import parse from "yargs-parser";
import { mainLog } from "#main/log.ts";

/** At most so many tries, and none within the interval after the first of the chain. */
export abstract class RetryPolicy {
  retryCount = 0;
  retryTime: number | undefined;
  readonly maxAllowedRetries: number;
  readonly interval: number;

  constructor(maxAllowedRetries: number, interval: number) {
    this.maxAllowedRetries = maxAllowedRetries;
    this.interval = interval;
  }

  shouldRetry(): boolean {
    // Without a first try there is nothing to wait for. With 3 tries and an interval of 60000, the
    // first goes at once and the second only when more than 60 seconds have passed since it.
    const waited = !this.retryTime || this.retryTime + this.interval < Date.now();
    return this.retryCount < this.maxAllowedRetries && waited;
  }

  retry(): void {
    if (!this.shouldRetry()) return;
    this.retryCount += 1;
    // Only the first try sets the time; later ones keep it.
    this.retryTime ||= Date.now();
    this.handleRetry();
  }

  protected abstract handleRetry(): void;
}

const relaunchSwitches = ["--relaunched-count=", "--relaunched-at="];

/** Starts the application again after a crash; the chain's state travels on the command line. */
export class HardRelaunchPolicy extends RetryPolicy {
  constructor(maxAllowedRetries: number, interval: number) {
    super(maxAllowedRetries, interval);
    // The parser turns --relaunched-count into relaunchedCount.
    const { relaunchedCount, relaunchedAt } = parse(process.argv, { number: ["relaunchedCount", "relaunchedAt"] });
    if (relaunchedCount) this.retryCount = relaunchedCount;
    if (relaunchedAt) this.retryTime = relaunchedAt;
  }

  protected override handleRetry(): void {
    mainLog.info("attempting hard reload");
    // Old switches go first, or each restart would add another pair.
    const kept = process.argv.slice(1).filter(value => !relaunchSwitches.some(name => value.startsWith(name)));
    app.relaunch({ args: [...kept, `--relaunched-count=${this.retryCount}`, `--relaunched-at=${this.retryTime}`] });
    // relaunch only arranges the new start; the application still has to exit.
    app.exit(0);
  }
}
