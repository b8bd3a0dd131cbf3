/** Where a message list has to stand, named by a message, so that it holds while history loads around it. */
export interface HistoryAnchor {
  /** Microseconds. */
  timestamp: number;
  /** The edge of the screen that the message's own edge is put to. */
  align: "top" | "bottom";
  /** Messages after the named one: 1 is the first that follows it. */
  offset?: number | undefined;
  /** Pixels by which the message is scrolled beyond that edge. */
  deltaY?: number | undefined;
  /** The list goes on following new messages. */
  soft?: boolean | undefined;
  /** It does so until the message would leave the screen. */
  sticky?: boolean | undefined;
  highlight?: boolean | undefined;
  quoteTextFragment?: string | undefined;
  scrollBehavior?: "smooth" | undefined;
}
