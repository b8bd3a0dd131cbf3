import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import "./message-system.css";

const block = appBlock("message-system");

interface MessageSystemProps {
  /** A line that runs on to the end of the well. */
  readonly dateDividerLeftPosition?: boolean;
  readonly testTag?: string;
  readonly children: ReactNode;
}

/** A note of the system between the messages, or the day that begins. */
export const MessageSystem = ({ dateDividerLeftPosition, testTag, children }: MessageSystemProps) => (
  <div className={block({ "left-position": dateDividerLeftPosition })} data-test-tag={testTag}>
    <span className={block("text")} dir="auto">
      {children}
    </span>
  </div>
);
