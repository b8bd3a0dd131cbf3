import type { ReactNode } from "react";

/** The states of one component, side by side. */
export const States = ({ children }: { children: ReactNode }) => (
  <div className="component-page__states">{children}</div>
);

export const press = () => {};
export const longName = "Municipal libraries, northern district, reading rooms and archives";
