export interface Bench {
  name: string;
  ours: () => unknown;
  yardstick: () => unknown;
  /** With a unit the functions give what they measured; without one they are timed. */
  unit?: string;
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

/** Both take turns, so that a busy moment of the machine hits them alike. The first round only warms up. */
export async function compare({ name, ours, yardstick, unit }: Bench): Promise<BenchResult> {
  if (unit) {
    const [other, own] = [Number(await yardstick()), Number(await ours())];
    return { name, unit, ours: own, yardstick: other, ratio: own / other };
  }
  const times = { ours: [] as number[], yardstick: [] as number[] };
  for (let round = 0; round <= rounds; round++) {
    const [first, second] = [await timeOnce(ours), await timeOnce(yardstick)];
    if (round === 0) continue;
    times.ours.push(first);
    times.yardstick.push(second);
  }
  const [own, other] = [median(times.ours), median(times.yardstick)];
  return { name, unit: "ms", ours: own, yardstick: other, ratio: own / other };
}
