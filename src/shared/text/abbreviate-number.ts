// Through the exponent of the written number: 1.3 times ten is no whole number in binary.
const cutToOneDecimal = (value: number) => Number(`${Math.floor(Number(`${value}e1`))}e-1`);

/** Counts as short as a badge: 999, 1.2k, 150k, 2.5m, 999b+. */
export function abbreviateNumber(value: number): string {
  if (value < 1e3) return String(value);
  if (value < 1e5) return `${cutToOneDecimal(value / 1e3)}k`;
  if (value < 1e6) return `${Math.floor(value / 1e3)}k`;
  if (value < 1e9) return `${cutToOneDecimal(value / 1e6)}m`;
  const billions = Math.floor(value / 1e9);
  return billions < 1e3 ? `${billions}b` : "999b+";
}
