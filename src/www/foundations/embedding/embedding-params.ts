/*
 * Stores the parameters of an embedding page in two layers: one map for the whole client and one
 * map for each chat that was given values. Reading chooses the layer by the parameter's name and
 * the chat. The constructor fills the general layer from the page's global parameters, and later
 * updates write over it.
 */
import { parseUrl } from "#shared/url/parse-url.ts";
import { getGlobalParams } from "#www/foundations/page/global-params.ts";

type Values = Readonly<Record<string, unknown>>;

const chatDependent = ["anchorTimestamp", "initial", "orgUrl", "permalink", "serviceMeta", "rtx", "context"];
const serviceDependent = ["catchUrlClick"];
const all = [...chatDependent, ...serviceDependent, "parentUrl", "serviceId", "widgetId"];

export const isChatDependentParam = (name: string): boolean => chatDependent.includes(name);
export const isServiceDependentParam = (name: string): boolean => serviceDependent.includes(name);

/** What an embedding page has told: for the whole client and for single chats. */
export class EmbeddingParams {
  readonly #params = new Map<string, unknown>();
  readonly #byChatId = new Map<string, Map<string, unknown>>();

  constructor() {
    this.updateFromGlobalParams();
  }

  get parentHostname(): string | undefined {
    const parentUrl = this.get("parentUrl");
    return typeof parentUrl === "string" ? parseUrl(parentUrl).hostname : undefined;
  }

  /** While chats have values of their own, one without them has none. */
  get(name: string, chatId?: string): unknown {
    // With values for chat A alone, asking for "permalink" of chat B gives undefined and not the
    // general value.
    const isOfChat = chatId !== undefined && isChatDependentParam(name) && this.#byChatId.size > 0;
    return isOfChat ? this.getOfChat(name, chatId) : this.#params.get(name);
  }

  getOfChat(name: string, chatId: string): unknown {
    return this.#byChatId.get(chatId)?.get(name);
  }

  hasOfChat(chatId: string): boolean {
    return this.#byChatId.has(chatId);
  }

  hasChatDependentData(): boolean {
    return this.#byChatId.size > 0;
  }

  /**
   * The general layer is written even for a chat, so reading without a chat id gives the value set
   * last for whichever chat.
   */
  update(name: string, value: unknown, chatId?: string): void {
    this.#params.set(name, value);
    if (chatId === undefined || !isChatDependentParam(name)) return;
    const ofChat = this.#byChatId.get(chatId) ?? new Map();
    this.#byChatId.set(chatId, ofChat.set(name, value));
  }

  updateAll(values: Values, chatId?: string): void {
    for (const [name, value] of Object.entries(values)) this.update(name, value, chatId);
  }

  updateFromPostMessage(values: Values, chatId?: string): void {
    // Names outside `all` are dropped here; `updateAll` itself takes whatever it is given.
    this.updateAll(Object.fromEntries(Object.entries(values).filter(([name]) => all.includes(name))), chatId);
  }

  updateFromGlobalParams(): void {
    const params: Values = { ...getGlobalParams() };
    // Names that the page does not give are set to undefined, which wipes earlier general values;
    // those of chats stay.
    for (const name of all) this.update(name, params[name]);
  }

  clear(): void {
    this.#params.clear();
    this.#byChatId.clear();
  }
}
