/*
 * Draws the logo as an inline picture of two mirrored shapes, hidden from assistive technology, so
 * whoever makes it clickable has to supply the name.
 */
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import "./product-mark.css";

const block = appBlock("logo");

/** Two messages that face each other. */
export const ProductMark = ({ className }: { className?: ClassMixin }) => (
  <svg className={block.mix(className)} viewBox="0 0 96 64" aria-hidden="true">
    <path d="M0 0h38a16 16 0 0 1 0 32H0z" />
    <path className={block("own")} d="M96 32H58a16 16 0 0 0 0 32h38z" />
  </svg>
);
