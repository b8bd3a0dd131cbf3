/*
 * Sets up monitoring and usage analytics from the page's global parameters. Monitoring makes one
 * sender, shared by the page counter and the error reporter, and then puts both behind the
 * module-level setters through which other code reaches them. Analytics starts the shared client
 * and then follows navigation with it. Each half runs only if its own parameter is there, and
 * neither does on premise.
 */
import { appConfig } from "#www/foundations/config/app-config.ts";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { Counters } from "./counters.ts";
import { setErrorCounter } from "./error-counter.ts";
import { ErrorReporter } from "./error-reporter.ts";
import { MonitoringSender } from "./monitoring-sender.ts";
import { PageCounter } from "./page-timing/page-counter.ts";
import { startPageTiming } from "./page-timing/start-page-timing.ts";
import { setRumCounter } from "./rum-counter.ts";
import { tallyxCounter } from "./tallyx-counter.ts";
import { trackNavigation } from "./tallyx-tracking.ts";

interface ExperimentsAnswer {
  testIds?: readonly { Testid: string | number; Bucket: string | number }[];
}

/**
 * A test 12 in bucket 3 becomes `12,12,3`. With no answer, or an answer without tests, the list is
 * empty.
 */
const getSlots = ({ testIds = [] }: ExperimentsAnswer = {}): string[] =>
  testIds.map(({ Testid, Bucket }) => `${Testid},${Testid},${Bucket}`);

function startMonitoring(rokkel: string): void {
  // Without an id from the page, one is made of the time and a random number, and it then also
  // serves as the device id if that is missing.
  const reqid = getGlobalParam("reqid") ?? `${Date.now()}.${Math.random()}`;
  const common = {
    project: "messenger",
    page: getGlobalParam("page", "unknown"),
    platform: "app",
    version: getGlobalParam("version", "unknown"),
    env: "production",
  };
  const deviceId = getGlobalParam("zwuid") || reqid;
  const region = getGlobalParam("userRegionId", 0);

  const sender = new MonitoringSender();
  const counter = new PageCounter(sender);
  // The settings come first, then the variables. The common names get a leading dash here, so
  // `page` goes out as `-page`, while the error reporter below takes the same names without it.
  counter.init(
    {
      rokkel,
      reqid,
      beacon: true,
      slots: getSlots(getGlobalParam("rawExpsResponse") as ExperimentsAnswer | undefined),
      sendClientUa: true,
      sendFirstRaf: true,
      sendUrlInResTiming: true,
      sendAutoElementTiming: true,
    },
    {
      "287": region,
      "143": getGlobalParam("rumPage"),
      ...Object.fromEntries(Object.entries(common).map(([name, value]) => [`-${name}`, value])),
      "-uid": deviceId,
    },
  );
  // Until this line the shared `rumCounter` drops whatever it is told, so the counter is put in
  // place only after its `init`.
  setRumCounter(counter);
  startPageTiming(counter);
  counter.sendTimeMark(Counters.INIT);

  const reporter = new ErrorReporter(sender);
  reporter.initErrors({
    ...common,
    region,
    tamrixuid: deviceId,
    unhandledRejection: true,
    debug: Boolean(getGlobalParam("debugMode")),
  });
  reporter.updateAdditional({ config: appConfig.get("env"), orgId: defaultOrgId });
  // The reporter is handed out last, when its settings and additional fields are complete.
  setErrorCounter(reporter);
}

function startAnalytics(id: string): void {
  const log = createDebugLogger("tallyx");
  tallyxCounter.init({
    id,
    tallyxOrigin: `https://${appConfig.get("tallyxHost")}`,
    params: {
      version: getGlobalParam("version"),
      build: getGlobalParam("page"),
      serviceId: getGlobalParam("serviceId"),
    },
    debug: (label, params) => log("[%s] %o", label, params),
  });
  // Comes after `init`, since the client sends nothing until it has its counter id.
  trackNavigation(tallyxCounter);
}

/** Tells the operator of errors, times and use, where the deployment has somebody to tell. */
export function startTelemetry(): void {
  // An on-premise deployment gets neither service, even if their parameters are filled in.
  if (getGlobalParam("isOnPremise")) return;
  const [rokkelUrl, tallyxId] = [getGlobalParam("rokkelUrl"), getGlobalParam("tallyxId")];
  if (rokkelUrl) startMonitoring(rokkelUrl);
  if (tallyxId) startAnalytics(tallyxId);
}
