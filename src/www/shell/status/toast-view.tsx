/*
 * Draws one toast and times its life in two stages: while it is visible a timer asks for hiding
 * through onBeforeClose, and once it is hidden a second timer reports onClose. The component never
 * hides itself, so its owner must answer the first call by passing visible as false, or the second
 * stage does not begin.
 */
import { Fragment, type ReactNode, useEffect, useRef } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./toast-view.css";

const block = appBlock("toast");
/**
 * Milliseconds a hidden toast stays mounted before onClose.
 */
const transitionDuration = 300;

export interface ToastViewProps {
  id: string;
  text: ReactNode;
  timeout: number;
  visible: boolean;
  icon?: string | undefined;
  position?: string | undefined;
  gap?: "left" | "both" | undefined;
  linkText?: string | undefined;
  onLinkClick?: (() => void) | undefined;
  testTag?: string | undefined;
  onBeforeClose: (id: string) => void;
  onClose: (id: string) => void;
}

function renderText(text: ReactNode): ReactNode {
  // Only strings are split at their break marks; other nodes pass through as they are. The pieces
  // stay plain text, so React escapes any other markup in them.
  if (typeof text !== "string") return text;
  return text.split("<br />").map((line, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the lines of one text never move
    <Fragment key={index}>
      {index > 0 && <br />}
      {line}
    </Fragment>
  ));
}

export function ToastView(props: ToastViewProps) {
  const { id, text, timeout, visible, icon, position = "bottom", gap, linkText, onLinkClick } = props;
  const { onBeforeClose, onClose } = props;
  const shownSince = useRef<number>(undefined);

  useEffect(() => {
    if (visible) {
      // An update must not lengthen the notice's life, so the first moment counts.
      shownSince.current ??= Date.now();
      // With a timeout of 5000 and an effect that runs again 2000 ms after the first time, 3000 ms
      // remain. If the time is already used up, the rest is negative and the timer fires without
      // further delay.
      const rest = timeout - (Date.now() - shownSince.current);
      const timer = setTimeout(onBeforeClose, rest, id);
      return () => clearTimeout(timer);
    }
    const timer = setTimeout(onClose, transitionDuration, id);
    return () => clearTimeout(timer);
  }, [id, visible, timeout, onBeforeClose, onClose]);

  return (
    <div
      className={block({ hidden: !visible, position, gap })}
      role="alert"
      aria-live="assertive"
      data-test-tag={props.testTag}
    >
      {icon === "info" && <SpriteIcon id="info-outline" size="sm" />}
      <span>{renderText(text)}</span>
      {linkText && onLinkClick && (
        <Pressable onPress={onLinkClick}>
          <button type="button" className={block("link")}>
            {linkText}
          </button>
        </Pressable>
      )}
    </div>
  );
}
