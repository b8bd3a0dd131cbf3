import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { usePrefersReducedMotion } from "#www/uikit/services/layout/use-media-query.ts";

const duration = 300;
const easing = { in: "cubic-bezier(0.2, 0, 0, 1)", out: "cubic-bezier(.80,0,1,.70)" };

/** The large picture laid exactly over the small one, which may show no more than its middle. */
function placeOver(thumbnail: Element, picture: HTMLElement): Keyframe {
  const from = thumbnail.getBoundingClientRect();
  const to = picture.getBoundingClientRect();
  const scale = Math.max(from.width / to.width, from.height / to.height);
  const x = from.x + from.width / 2 - (to.x + to.width / 2);
  const y = from.y + from.height / 2 - (to.y + to.height / 2);
  const cut = { x: (to.width - from.width / scale) / 2, y: (to.height - from.height / scale) / 2 };
  return { transform: `translate(${x}px, ${y}px) scale(${scale})`, clipPath: `inset(${cut.y}px ${cut.x}px)` };
}

interface Flight {
  readonly isVisible: boolean;
  /** Where the picture comes from; nothing when it takes the place of another one. */
  readonly origin: Element | undefined;
  /** Looked up when the picture leaves: by then another one may be shown, or the list scrolled. */
  readonly findTarget: () => Element | undefined;
}

/** The picture comes out of its message and returns into it. */
export function useFlight(picture: RefObject<HTMLElement | null>, { isVisible, origin, findTarget }: Flight): void {
  const isStill = usePrefersReducedMotion();
  const wasVisible = useRef(isVisible);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a picture comes once
  useLayoutEffect(() => {
    const element = picture.current;
    if (!element || !origin || isStill) return;
    const start = placeOver(origin, element);
    element.animate([start, { transform: "none", clipPath: "inset(0)" }], { duration, easing: easing.in });
  }, []);

  useEffect(() => {
    const element = picture.current;
    const isLeaving = wasVisible.current && !isVisible;
    wasVisible.current = isVisible;
    const target = isLeaving && !isStill ? findTarget() : undefined;
    if (!element || !target) return;
    const { transform } = getComputedStyle(element);
    element.style.transform = "none";
    const end = placeOver(target, element);
    element.animate(
      [
        { transform, clipPath: "inset(0)" },
        { ...end, opacity: 0 },
      ],
      {
        duration,
        easing: easing.out,
        fill: "forwards",
      },
    );
  }, [isVisible, isStill, picture, findTarget]);
}
