/**
 * Holds the colour stops of the named gradients; the light one repeats the neuro colours with an
 * alpha of 1A, about 10%.
 */
export type GradientName = "plus" | "neuro" | "neuro-light";

/** Offset and colour of each stop. */
export const iconGradients: Record<GradientName, readonly (readonly [string, string])[]> = {
  plus: [
    ["0%", "#2E9C8F"],
    ["50%", "#2F7FA8"],
    ["100%", "#5A6BC9"],
  ],
  neuro: [
    ["25%", "#C2557A"],
    ["75%", "#C98A3C"],
  ],
  "neuro-light": [
    ["25%", "#C2557A1A"],
    ["75%", "#C98A3C1A"],
  ],
};
