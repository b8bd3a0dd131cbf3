/*
 * Makes a call with an answer out of one-way events on the bus. callMainProcess registers an id
 * with the correlator and emits a request carrying it; the listener set up at module load takes
 * the response with that id and settles the waiting promise.
 */
import { RequestCorrelator } from "#shared/async/request-correlator.ts";
import { SerializableError, type SerializedError } from "#shared/errors/serializable-error.ts";
import {
  FileChannel,
  type MainProcessRequests,
  type MainProcessRequestType,
  RpcChannel,
  type RpcResponse,
} from "#shared/ipc.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";

const requests = new RequestCorrelator<string, unknown>();

// Ending a long recording writes a large file: the answer comes when it is safe on disk.
const endless: ReadonlySet<string> = new Set([FileChannel.END_SCREEN_RECORDING]);

/**
 * Whatever cannot be deserialized becomes an "unknown" error, so a failure is an Error in either
 * case.
 */
function toError(error: unknown): Error {
  const isRecord = typeof error === "object" && error !== null;
  return (isRecord && SerializableError.deserialize(error as SerializedError)) || new Error("unknown");
}

appEmitter.addListener("ipc", ({ type, data }) => {
  // Requests and unrelated messages travel under the same "ipc" event and have to be passed over.
  if (type !== RpcChannel.RESPONSE) return;
  const { id, error, payload } = data as RpcResponse;
  const failure = error === undefined || error === null ? undefined : toError(error);
  requests.result(id, failure, payload);
});

/** Asks the main process and waits at most 10 seconds for its answer. */
export function callMainProcess<Type extends MainProcessRequestType>(
  type: Type,
  payload: MainProcessRequests[Type]["payload"],
): Promise<MainProcessRequests[Type]["answer"]> {
  const id = generateUuid();
  const answer = requests.request<MainProcessRequests[Type]["answer"]>(() => id, endless.has(type) ? 0 : undefined);
  appEmitter.emit("ipc", { type: RpcChannel.REQUEST, data: { type, id, payload } });
  return answer;
}
