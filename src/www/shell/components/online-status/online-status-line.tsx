/*
 * Shows whether a person is online or when they were last seen, with their own status text in
 * front if there is one. A timer re-renders the line at a fixed interval, and each render words
 * the elapsed time anew from the unchanged props.
 */
import { useEffect, useReducer } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { formatDateAsWords } from "#www/foundations/dates/format-duration.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import "./online-status-line.css";

const block = appBlock("online-status");
/**
 * Milliseconds between two renders; the wording can lag behind the clock by about this much.
 */
const refreshStep = 5000;

const lastSeenKeys = {
  male: "chat.was_in_network_male",
  female: "chat.was_in_network_female",
  unknown: "chat.was_in_network_unknown",
} as const;

export interface OnlineStatusLineProps {
  online: boolean;
  /** Milliseconds; 0 when nothing is known. */
  lastSeenTime: number;
  gender?: string | undefined;
  userStatusText?: string | undefined;
  className?: ClassMixin;
}

/**
 * Online wins over any last-seen time, and a time of 0 reads as offline, not as a date in 1970.
 */
function getPresenceText({ online, lastSeenTime, gender }: OnlineStatusLineProps): string {
  if (online) return i18n("common.online");
  if (!lastSeenTime) return i18n("common.offline");
  // A missing gender, or any value besides these two, takes the neutral wording.
  const key = gender === "male" || gender === "female" ? lastSeenKeys[gender] : lastSeenKeys.unknown;
  return i18n(key, { time: formatDateAsWords(lastSeenTime) });
}

/** "Five minutes ago" grows old by itself, so the line reads the clock again and again. */
export function OnlineStatusLine(props: OnlineStatusLineProps) {
  const { online, userStatusText, className } = props;
  // The count itself is never read; it only changes so that React renders again.
  const [, refresh] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const timer = setInterval(refresh, refreshStep);
    // Without this the timer would go on after the line is gone.
    return () => clearInterval(timer);
  }, []);
  return (
    <span className={block({ online }).mix(className)}>
      {userStatusText && <span className={block("status")}>{userStatusText}</span>}
      {userStatusText && <span className={block("dot")}>•</span>}
      <span className={block("content")}>{getPresenceText(props)}</span>
    </span>
  );
}
