/** A generator of delays around `base`: never negative, never further away than `spread`. */
export const jitter =
  (base: number, spread: number) =>
  (value = base): number => {
    const sign = Math.random() > 0.5 ? 1 : -1;
    return Math.max(0, value + Math.random() * spread * sign);
  };

export const jitterRange = (min: number, max: number) => jitter(min + (max - min) / 2, (max - min) / 2);
