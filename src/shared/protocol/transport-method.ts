/** Names of the requests that the messenger service answers over the push socket. */
export const TransportMethod = {
  WHOAMI: "whoami",
  HISTORY: "history",
  EDIT_HISTORY: "edit_history",
  MESSAGE_INFO: "message_info",
  POLL_INFO: "poll_info",
  LIST_REACTIONS: "list_reactions",
  SUBSCRIBE: "subscribe",
  PUSH: "push",
} as const;
export type TransportMethod = (typeof TransportMethod)[keyof typeof TransportMethod];

/** What a subscription asks for. */
export const SubscriptionMessageType = {
  TYPING: 1,
  HEARTBEAT: 2,
  SEENMARKER: 3,
  PLAIN: 4,
  STATESYNC: 5,
  SYSTEMMESSAGE: 6,
  BOTREQUEST: 7,
  REACTION: 11,
  UPDATE_MESSAGES: 19,
  TRANSLATION_MESSAGE: 25,
  USER_STATUS: 26,
} as const;
export type SubscriptionMessageType = (typeof SubscriptionMessageType)[keyof typeof SubscriptionMessageType];
