/** `RequestId` of every real-time request. */
export { generateMessageId as createRequestId } from "#shared/random/random-id.ts";
