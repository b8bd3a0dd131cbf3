/** Loudness from 0 to 15, as a recording tells it: two levels in each byte, the earlier one in the high bits. */
export function unpackWaveform(bytes: string): number[] {
  return [...bytes].flatMap(byte => {
    const code = byte.charCodeAt(0);
    return [code >> 4, code & 15];
  });
}

const levelCount = 16;
const lowestLevel = 2;
const barDistance = 3;
export const waveformHeight = 22;

/** Between two levels lies a straight line; before the first and after the last one is silence. */
export function resampleLevels(levels: readonly number[], count: number): number[] {
  const step = levels.length / count;
  return Array.from({ length: count }, (_, bar) => {
    const centre = step * bar + step / 2;
    const before = Math.floor(centre - 0.5);
    const [left = 0, right = 0] = [levels[before], levels[before + 1]];
    return Math.round(left + (right - left) * (centre - before - 0.5));
  });
}

/** One upright line for each level, as the path of an SVG. */
export function drawWaveform(levels: readonly number[]): string {
  const middle = waveformHeight / 2;
  return levels
    .map((level, index) => {
      const half = ((Math.max(level, lowestLevel) / levelCount) * waveformHeight) / 2;
      const x = 1 + barDistance * index;
      return `M ${x} ${middle - half} L ${x} ${middle + half} `;
    })
    .join("");
}
