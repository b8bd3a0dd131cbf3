export interface Bench {
  name: string;
  ours: () => unknown;
  yardstick: () => unknown;
  /** With a unit the functions give what they measured; without one they are timed. */
  unit?: string;
  /** How often each measures, one after the other; the median counts. */
  turns?: number;
}

export interface BenchResult {
  name: string;
  unit: string;
  ours: number;
  yardstick: number;
  ratio: number;
}

const rounds = 9;
const roundTime = 60;

async function timeOnce(run: () => unknown): Promise<number> {
  const start = performance.now();
  let calls = 0;
  let elapsed = 0;
  while (elapsed < roundTime) {
    await run();
    calls += 1;
    elapsed = performance.now() - start;
  }
  return elapsed / calls;
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

function toResult(name: string, unit: string, times: Record<"ours" | "yardstick", number[]>): BenchResult {
  const [own, other] = [median(times.ours), median(times.yardstick)];
  return { name, unit, ours: own, yardstick: other, ratio: own / other };
}

/** Both take turns, so that a busy moment of the machine hits them alike. The first round only warms up. */
export async function compare({ name, ours, yardstick, unit, turns = 1 }: Bench): Promise<BenchResult> {
  const times = { ours: [] as number[], yardstick: [] as number[] };
  if (unit) {
    for (let turn = 0; turn < turns; turn++) {
      times.yardstick.push(Number(await yardstick()));
      times.ours.push(Number(await ours()));
    }
    return toResult(name, unit, times);
  }
  for (let round = 0; round <= rounds; round++) {
    const [first, second] = [await timeOnce(ours), await timeOnce(yardstick)];
    if (round === 0) continue;
    times.ours.push(first);
    times.yardstick.push(second);
  }
  return toResult(name, "ms", times);
}
