/*
 * Gives the error pages a common layout of picture, title, description and actions. The alert role
 * lets screen readers announce the page when it appears.
 */
import type { ReactNode } from "react";
import { ProductMark } from "#www/shell/headers/product-mark.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./error-page.css";

const block = appBlock("error-page");

interface ErrorPageFrameProps {
  title: string;
  /**
   * Without a description or children, its wrapper is left out too.
   */
  description?: ReactNode;
  children?: ReactNode;
}

/** Fills the window when nothing else can be shown. */
export function ErrorPageFrame({ title, description, children }: ErrorPageFrameProps) {
  return (
    <main className={block()} role="alert">
      <ProductMark className={block("picture")} />
      <h1 className={block("title")}>{title}</h1>
      {description && <div className={block("description")}>{description}</div>}
      {children && <div className={block("actions")}>{children}</div>}
    </main>
  );
}
