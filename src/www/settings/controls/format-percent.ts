/** 0.456 is "46 %". */
export const formatPercent = (fraction: number): string => `${Math.round(fraction * 100)} %`;
