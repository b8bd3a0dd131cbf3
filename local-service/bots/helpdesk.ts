/*
 * Answers a known topic with its fixed text and anything else with a ticket number, both times
 * with two buttons. The keyboard in the greeting sends its titles as text, so the keys of `topics`
 * serve as titles and as what `answer` looks up, and the match is exact.
 */
import { type Bot, clientAction, keyboard, text } from "./bot.ts";

const topics: Record<string, string> = {
  "It is too cold": "I have raised the heating on your floor by one degree. Give it an hour.",
  "A lamp is broken": "Jonas has it on his list. Which room is it?",
  "I need a key": "Keys are at the front desk, against a signature. Ask for Tomasz.",
};

/**
 * Gives 4000 to 4999: a timestamp of 1_234_567_890 becomes 1234, then 234, and so 4234.
 */
const ticketOf = (timestamp: number) => 4000 + (Math.floor(timestamp / 1_000_000) % 1000);

export const helpdesk: Bot = {
  greeting: { ...text("Good morning! What can we do for you?"), ...keyboard(...Object.keys(topics)) },
  answer(talk, { plain, timestamp }) {
    const ticket = ticketOf(timestamp);
    const known = topics[plain?.Text?.MessageText ?? ""];
    // The client disables both buttons by itself, while `close_ticket` comes back to `act`.
    const disable = { ids: ["solved", "plan"], state: "disabled", timeout_seconds: 3600 };
    talk.say({
      ...text(known ?? `Thank you. Ticket **${ticket}** is open, somebody will write to you today.`),
      ActionButtonsHolder: {
        ActionButtons: [
          {
            Id: "solved",
            Title: "It is solved",
            Directives: [
              clientAction("set_elements_state", disable),
              { Type: "server_action", Name: "close_ticket", Payload: String(ticket) },
            ],
          },
          {
            Id: "plan",
            Title: "Building plan",
            Directives: [clientAction("open_uri", { uri: "https://messenger.test/plans/building" })],
          },
        ],
      },
    });
  },
  act(talk, { ServerAction }) {
    // The number travels in the button's payload, since no ticket is stored here.
    if (ServerAction?.Name === "close_ticket") talk.say(`Ticket ${ServerAction.Payload} is closed. Have a good day!`);
  },
};
