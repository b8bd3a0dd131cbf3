/*
 * Carries requests from pages to handlers in the main process and sends the answers back. Other
 * modules register a validator and a handler under a type; listenToRequests looks them up when a
 * message arrives. The id chosen by the page travels with the reply, so answers may return in a
 * different order from the requests.
 */
import type { BrowserWindow } from "electron";
import { BaseAppError, wrapAsAppError } from "#shared/errors/base-app-error.ts";
import { SerializableError } from "#shared/errors/serializable-error.ts";
import { type MainProcessRequests, type MainProcessRequestType, RpcChannel, type RpcRequest } from "#shared/ipc.ts";
import type { Validator } from "#shared/validation/value-validator.ts";
import { onMessage } from "./ipc.ts";

type Handler<T extends MainProcessRequestType> = (
  payload: MainProcessRequests[T]["payload"],
  window: BrowserWindow,
) => MainProcessRequests[T]["answer"] | Promise<MainProcessRequests[T]["answer"]>;

interface Registered {
  payload: Validator;
  handle(payload: unknown, window: BrowserWindow): unknown;
}
/**
 * One handler for a type: registering the same type again replaces the earlier one.
 */
const handlers = new Map<string, Registered>();

/** What the page sent is checked before the handler sees it. */
export function handleRequest<T extends MainProcessRequestType>(
  type: T,
  payload: Validator,
  handler: Handler<T>,
): void {
  handlers.set(type, { payload, handle: handler as Registered["handle"] });
}

const isRequest = (value: unknown): value is RpcRequest =>
  typeof value === "object" && value !== null && "id" in value && typeof value.id === "string" && "type" in value;

/**
 * Being async, it turns the throws below, and those of a handler, into rejections, so the page
 * gets an error as its reply.
 */
async function answer({ type, payload }: RpcRequest, window: BrowserWindow): Promise<unknown> {
  const handler = handlers.get(type);
  if (!handler) throw new BaseAppError(`No handler for the request ${type}`);
  if (!handler.payload.validate(payload)) throw new BaseAppError(`Malformed request ${type}`);
  return handler.handle(payload, window);
}

export function listenToRequests(): void {
  onMessage(RpcChannel.REQUEST, (request, window) => {
    // Without a string id no reply could be matched to its request, so such a message is dropped.
    if (!isRequest(request)) return;
    const { id } = request;
    const reply = (response: object) => {
      // A handler may take a while, and the window can be closed before it finishes.
      if (!window.isDestroyed()) window.webContents.send(RpcChannel.RESPONSE, { id, ...response });
    };
    answer(request, window).then(
      payload => reply({ payload }),
      (failure: unknown) => {
        // Errors that can serialize themselves keep their class; the rest are wrapped first, since
        // serialize is called on the result.
        const error =
          failure instanceof SerializableError ? failure : wrapAsAppError(failure, m => new BaseAppError(m));
        reply({ error: error.serialize() });
      },
    );
  });
}
