/*
 * Lays out an information dialog in a fixed order: avatar, title, subtitle, actions, details and
 * then whatever children the caller adds. It holds no state and loads nothing, so callers pass
 * everything ready to show.
 */
import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import "./info-panel.css";

const block = appBlock("info-panel");

export interface InfoDetail {
  /**
   * Serves as the React key of its row too, so names have to differ within one list of details.
   */
  readonly name: string;
  /**
   * An undefined or empty value leaves out the whole row, name included, so callers can pass
   * optional fields unchecked.
   */
  readonly value: string | undefined;
}

interface InfoPanelProps {
  /** What the dialog is, above whom it is about. */
  readonly heading: string;
  readonly avatar: ReactNode;
  readonly title: string;
  /**
   * Its wrapper element is rendered even when there is no subtitle.
   */
  readonly subtitle?: ReactNode;
  readonly details: readonly InfoDetail[];
  readonly actions?: ReactNode;
  readonly children?: ReactNode;
  readonly testTag: string;
}

/** Who somebody is, or what a chat is about. */
export function InfoPanel(props: InfoPanelProps) {
  const { heading, avatar, title, subtitle, details, actions, children, testTag } = props;
  return (
    <ModalPanel title={heading} testTag={testTag}>
      <div className={block()}>
        {avatar}
        <h3 className={block("title")} dir="auto">
          {title}
        </h3>
        <div className={block("subtitle")}>{subtitle}</div>
        {actions}
        <dl className={block("details")}>
          {details.map(
            ({ name, value }) =>
              value && (
                <div key={name}>
                  <dt>{name}</dt>
                  <dd dir="auto">{value}</dd>
                </div>
              ),
          )}
        </dl>
        {children}
      </div>
    </ModalPanel>
  );
}
