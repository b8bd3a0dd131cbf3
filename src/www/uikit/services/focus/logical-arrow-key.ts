const mirrored: Record<string, string> = { ArrowLeft: "ArrowRight", ArrowRight: "ArrowLeft" };

/** The key as it would be in a text that runs from left to right: "ArrowRight" always leads on. */
export function logicalArrowKey({ key, currentTarget }: { key: string; currentTarget: EventTarget }): string {
  const isMirrored = currentTarget instanceof Element && getComputedStyle(currentTarget).direction === "rtl";
  return (isMirrored && mirrored[key]) || key;
}
