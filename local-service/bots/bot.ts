import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { WireBotRequest, WirePlainMessage } from "#shared/protocol/client-message.ts";

export interface Talk {
  chat: Chat;
  /** The person on the other side. */
  partner: string;
  say(content: string | WirePlainMessage, forwarded?: Message["forwarded"]): void;
  /** Repeats the step until it gives false or the next repetition begins in this chat. */
  repeat(milliseconds: number, step: () => boolean): void;
  stop(): void;
}

export interface Bot {
  greeting: WirePlainMessage;
  answer(talk: Talk, message: Message): void;
  /** A pressed button that the client does not handle by itself. */
  act?(talk: Talk, request: WireBotRequest): void;
}

export const text = (MessageText: string): WirePlainMessage => ({ Text: { MessageText } });

export const clientAction = (name: string, payload: object) => ({
  Type: "client_action",
  Name: name,
  Payload: JSON.stringify(payload),
});

/** Buttons below the composer that send their own title. */
export const keyboard = (...titles: string[]): WirePlainMessage => ({
  SuggestButtonsHolder: {
    SuggestButtons: {
      Buttons: titles.map(title => ({
        Id: title,
        Title: title,
        Directives: [clientAction("send_message", { text: title })],
      })),
      Persist: true,
    },
  },
});
