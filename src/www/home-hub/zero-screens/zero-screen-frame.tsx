/*
 * Lays out what the zero screens have in common: product mark, then text, then whatever children
 * the screen adds, styled by one stylesheet.
 */
import type { ReactNode } from "react";
import { ProductMark } from "#www/shell/headers/product-mark.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./zero-screen.css";

const block = appBlock("zero-screen");

export const ZeroScreenFrame = ({ text, children }: { text: string; children?: ReactNode }) => (
  <div className={block()}>
    <ProductMark className={block("picture")} />
    <p className={block("text")}>{text}</p>
    {children}
  </div>
);
