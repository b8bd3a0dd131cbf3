/** Reasons given with CONNECTION_DIED. */
export const ConnectionFailReason = { SYNCHRONIZATION_WAS_FAILED: "synchronization was failed" } as const;
