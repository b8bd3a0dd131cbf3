import { Signal } from "#shared/signal/signal.ts";

/** The chats whose last message changed, after every action. */
export const lastMessagesChangedSignal = new Signal<ReadonlySet<string>>();
