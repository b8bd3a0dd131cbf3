/*
 * Divides a settings page into sections, each with an optional header above its content, and
 * provides the list for their rows. That list is a ul, so its direct children should be li
 * elements, as the settings rows are.
 */
import { type ReactNode, useId } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import { useResponsiveMode } from "#www/uikit/services/layout/responsive.tsx";
import "./settings-page-section.css";

const block = appBlock("settings-section");

interface SettingsPageSectionProps {
  title?: string | undefined;
  subtitle?: string | undefined;
  children?: ReactNode;
}

/** A headed group of a settings page. */
export function SettingsPageSection({ title, subtitle, children }: SettingsPageSectionProps) {
  const isNarrow = useResponsiveMode();
  // Lets the heading name the section for assistive technology. Without a title no element has
  // this id, so the attribute is left out.
  const titleId = useId();
  // A subtitle alone still gets a header; with neither text there is no header element.
  return (
    <section className={block()} aria-labelledby={title ? titleId : undefined}>
      {(title || subtitle) && (
        <header className={block("header")}>
          {title && (
            <Text as="h3" id={titleId} typography={isNarrow ? "heading-md" : "heading-xs"}>
              {title}
            </Text>
          )}
          {subtitle && (
            <Text as="p" typography="body-md-regular" color="secondary">
              {subtitle}
            </Text>
          )}
        </header>
      )}
      {children}
    </section>
  );
}

/** Rows on one raised surface. */
export const SettingsRows = ({ children }: { children: ReactNode }) => <ul className={block("rows")}>{children}</ul>;
