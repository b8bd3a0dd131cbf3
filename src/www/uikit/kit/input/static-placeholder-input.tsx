/*
 * Sets the placeholder as plain text in front of a field that is only as wide as its content. A
 * hidden copy of the value is measured when the value changes, and its width plus the caret's room
 * becomes the width of the field.
 */
import { type InputHTMLAttributes, type RefObject, useLayoutEffect, useRef, useState } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Scroller } from "#www/uikit/kit/scroll/scroller.tsx";

const block = uiBlock("input");

/** Room for the caret behind the text. */
const caretWidth = 20;

type StaticPlaceholderInputProps = InputHTMLAttributes<HTMLInputElement> & {
  ref: RefObject<HTMLInputElement | null>;
};

/**
 * Needs a controlled `value`: the copy is rendered from it, so the field would not grow without
 * one.
 */
export function StaticPlaceholderInput({ className, placeholder, id, ...input }: StaticPlaceholderInputProps) {
  const measure = useRef<HTMLSpanElement>(null);
  // Updated in a layout effect, before the paint, so the field does not lag behind the text. A
  // copy 80 pixels wide gives 100.
  const [width, setWidth] = useState(caretWidth);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the measured text is the value
  useLayoutEffect(() => setWidth((measure.current?.offsetWidth ?? 0) + caretWidth), [input.value]);
  return (
    <label htmlFor={id} className={className}>
      <Scroller verticalScrollToHorizontal notScrollContainer className={block("scroller")}>
        <span className={block("static-placeholder")}>{placeholder}</span>
        <input {...input} id={id} placeholder="" className={block("editable-input")} style={{ width }} />
        <span ref={measure} className={block("measure")} aria-hidden="true">
          {input.value}
        </span>
      </Scroller>
    </label>
  );
}
