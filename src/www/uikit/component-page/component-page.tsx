/*
 * Lays out the registered sections twice, once in a light and once in a dark theme. ComponentPage
 * goes through the themes, and Sections turns each entry of the shared record into a titled
 * region.
 */
import type { ReactNode } from "react";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { sections } from "./sections.tsx";
import "./component-page.css";

const Theme = ({ name, children }: { name: "light" | "dark"; children: ReactNode }) => (
  <section className="component-page__theme" data-theme={name} aria-label={name}>
    {children}
  </section>
);

/**
 * The theme is part of the label because both copies are on one page: "Menu, light" and "Menu,
 * dark" remain distinct.
 */
const Sections = ({ theme }: { theme: string }) =>
  Object.entries(sections).map(([name, Section]) => (
    <section key={name} className="component-page__section" aria-label={`${name}, ${theme}`}>
      <h2 className="component-page__title">{name}</h2>
      <Section />
    </section>
  ));

/** Every component in every state, in both themes side by side. */
export const ComponentPage = () => (
  <main className="component-page">
    <h1 className={srOnlyBlock()}>Components</h1>
    {(["light", "dark"] as const).map(name => (
      <Theme key={name} name={name}>
        <Sections theme={name} />
      </Theme>
    ))}
  </main>
);
