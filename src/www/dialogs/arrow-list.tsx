import type { ReactNode } from "react";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";

interface ArrowListProps {
  label: string;
  className: string;
  children: ReactNode;
}

/** Rows that the Tab key reaches as one, and that the arrow keys walk through. */
export const ArrowList = ({ label, className, children }: ArrowListProps) => (
  <ListKeyboardNavigation>
    {ref => (
      // biome-ignore lint/a11y/noNoninteractiveTabindex: from here the arrow keys lead to the rows
      <section ref={ref} tabIndex={0} className={className} aria-label={label}>
        {children}
      </section>
    )}
  </ListKeyboardNavigation>
);
