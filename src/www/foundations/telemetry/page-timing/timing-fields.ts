/*
 * Turns the browser's timing entries and connection details into `id=value` texts for monitoring
 * lines. Both builders pass their values through `normalize` and leave out what the browser
 * doesn't tell, so a line holds only known fields.
 */
import { encodeVariable } from "#www/foundations/telemetry/variables-text.ts";

/** Field names of the engine's timing entries, and their ids in the monitoring dictionary. */
const timingFieldIds = {
  connectEnd: "2116",
  connectStart: "2114",
  decodedBodySize: "2886",
  domComplete: "2124",
  domContentLoadedEventEnd: "2131",
  domContentLoadedEventStart: "2123",
  domInteractive: "2770",
  domLoading: "2769",
  domainLookupEnd: "2113",
  domainLookupStart: "2112",
  duration: "2136",
  encodedBodySize: "2887",
  entryType: "2888",
  fetchStart: "2111",
  initiatorType: "2889",
  loadEventEnd: "2126",
  loadEventStart: "2125",
  nextHopProtocol: "2890",
  redirectCount: "1385",
  redirectEnd: "2110",
  redirectStart: "2109",
  requestStart: "2117",
  responseEnd: "2120",
  responseStart: "2119",
  secureConnectionStart: "2115",
  startTime: "2322",
  transferSize: "2323",
  type: "76",
  unloadEventEnd: "2128",
  unloadEventStart: "2127",
  workerStart: "2137",
} as const;

const connectionTypeIds: Readonly<Record<string, number>> = {
  bluetooth: 2064,
  cellular: 2065,
  ethernet: 2066,
  none: 1229,
  wifi: 2067,
  wimax: 2068,
  other: 861,
  unknown: 836,
};
/**
 * Sent for a connection type that the table lacks, so that it still differs from a browser that
 * tells no type.
 */
const unlistedId = 2771;

interface Connection {
  type?: string;
  downlinkMax?: number;
  effectiveType?: string;
  rtt?: number;
  downlink?: number;
}

/** Texts are encoded; times are rounded to microseconds and counted from `base`. */
export const normalize = (value: unknown, base = 0): string =>
  typeof value === "number" ? String(Math.round((value - base) * 1000) / 1000) : encodeVariable(value);

/**
 * Goes by the table and not by the entry, so properties without an id are dropped. With a base of
 * 100, a `responseEnd` of 350.1234 becomes `2120=250.123`.
 */
export const getTimingFields = (entry: object, base = 0): string[] =>
  Object.entries(timingFieldIds).flatMap(([name, id]) => {
    const value = (entry as Readonly<Record<string, unknown>>)[name];
    // A zero is a real time only when counting from 0. With another base it usually marks a step
    // that didn't happen, and base 500 would turn it into -500. Empty texts are left out too.
    const isTold = Boolean(value) || (base === 0 && value === 0);
    return isTold ? [`${id}=${normalize(value, typeof value === "number" ? base : 0)}`] : [];
  });

export function getConnectionFields(): string[] {
  // Not every browser has `connection`, hence the cast and the empty result.
  const { connection } = navigator as { connection?: Connection };
  if (!connection) return [];
  const { type, downlinkMax, effectiveType, rtt, downlink } = connection;
  const fields = {
    "2437": type === undefined ? undefined : (connectionTypeIds[type] ?? unlistedId),
    "2439": downlinkMax,
    "2870": effectiveType,
    rtt,
    dwl: downlink,
  };
  // Only `undefined` is dropped, so an `rtt` of 0 is still sent.
  return Object.entries(fields).flatMap(([id, value]) => (value === undefined ? [] : [`${id}=${normalize(value)}`]));
}
