interface MutableRef<Value> {
  current: Value;
}

export type HeightTransitionHandler = (event: TransitionEvent) => void;

/** Runs an element's height from one value to another; a second run replaces the first one's end. */
export function animateHeight(
  element: HTMLElement,
  fromHeight: number,
  toHeight: number,
  animatingRef: MutableRef<boolean>,
  handlerRef: MutableRef<HeightTransitionHandler | undefined>,
): void {
  stopHeightAnimation(element, animatingRef, handlerRef);
  const handleEnd: HeightTransitionHandler = event => {
    if (event.target !== element || event.propertyName !== "height") return;
    stopHeightAnimation(element, animatingRef, handlerRef);
    window.dispatchEvent(new Event("resize"));
  };
  handlerRef.current = handleEnd;
  element.addEventListener("transitionend", handleEnd);
  animatingRef.current = true;
  element.style.transition = "none";
  element.style.height = `${fromHeight}px`;
  // Reading the height makes the engine take the start value before the transition begins.
  void element.offsetHeight;
  element.style.transition = "height .45s cubic-bezier(0.4, 0, 0.2, 1)";
  element.style.height = `${toHeight}px`;
}

export function stopHeightAnimation(
  element: HTMLElement,
  animatingRef: MutableRef<boolean>,
  handlerRef: MutableRef<HeightTransitionHandler | undefined>,
): void {
  if (handlerRef.current) element.removeEventListener("transitionend", handlerRef.current);
  handlerRef.current = undefined;
  element.style.transition = "";
  element.style.height = "";
  animatingRef.current = false;
}
