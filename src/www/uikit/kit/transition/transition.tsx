import { cloneElement, type ReactElement, type Ref, useEffect, useLayoutEffect, useRef } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import type { Props } from "#www/uikit/props.ts";

const defaultPrefix = uiBlock("transition").toString();

type Status = "none" | "enter" | "entering" | "entered" | "exit" | "exiting" | "exited";
const statuses: readonly Status[] = ["none", "enter", "entering", "entered", "exit", "exiting", "exited"];

export type TransitionProps = { on: boolean; children: ReactElement<{ ref?: Ref<HTMLElement> }> } & Props<{
  /** Start of every status class. */
  prefix?: string;
  /** Milliseconds of entering and exiting. */
  duration?: number;
  enterDuration?: number;
  exitDuration?: number;
  animateEnter?: boolean;
  animateExit?: boolean;
  onEnter?: () => void;
  /** May answer with the milliseconds that entering takes. */
  // biome-ignore lint/suspicious/noConfusingVoidType: most handlers return nothing
  onEntering?: () => number | void;
  onEntered?: () => void;
  onExit?: () => void;
  onExiting?: () => void;
  onExited?: () => void;
}>;

/** Steps the element through status classes, to which the style sheets attach the animations. */
export function Transition(props: TransitionProps) {
  const { on, children, prefix = defaultPrefix, duration = 300, animateEnter = true, animateExit = true } = props;
  const element = useObjectRef(children.props.ref);
  const status = useRef<Status>("none");
  const timer = useRef(0);

  const showStatus = () => {
    const node = element.current;
    if (!node) return;
    node.classList.remove(...statuses.map(name => `${prefix}_${name}`));
    node.classList.add(`${prefix}_${status.current}`);
  };
  const wait = (next: Status, ms: number) => {
    timer.current = window.setTimeout(() => step(next), ms);
  };
  const step = useEventCallback((next: Status) => {
    clearTimeout(timer.current);
    status.current = next;
    showStatus();
    // The first class must take effect before the next one, or nothing would move.
    const startMoving = () => void element.current?.clientHeight;
    if (next === "enter") {
      props.onEnter?.();
      startMoving();
      step("entering");
    } else if (next === "entering") wait("entered", props.onEntering?.() || (props.enterDuration ?? duration));
    else if (next === "entered") props.onEntered?.();
    else if (next === "exit") {
      startMoving();
      props.onExit?.();
      step("exiting");
    } else if (next === "exiting") {
      props.onExiting?.();
      wait("exited", props.exitDuration ?? duration);
    } else props.onExited?.();
  });

  const wasOn = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a change of `on` starts a transition
  useEffect(() => {
    if (on) step(animateEnter ? "enter" : "entered");
    else if (wasOn.current) step(animateExit ? "exit" : "exited");
    wasOn.current = on;
  }, [on, step]);
  // A render of the child may have replaced its classes.
  useLayoutEffect(showStatus);
  useEffect(() => () => clearTimeout(timer.current), []);

  return cloneElement(children, { ref: element });
}
