/** Between 0 and 100, to two decimals. */
export const toPercentage = (value: number, maxValue: number): number =>
  Math.round((100 / maxValue) * Math.min(Math.max(value, 0), maxValue) * 100) / 100;
