/** A request that waits for the host, before it leaves or when its answer has arrived. */
export interface PausedRequest {
  requestId: string;
  frameId: string;
  resourceType: string;
  redirectedRequestId?: string;
  responseStatusCode?: number;
  responseErrorReason?: string;
  responseHeaders?: { name: string; value: string }[];
  request: { url: string; method: string; headers: Record<string, string>; postData?: string };
}

export const isAnswered = (paused: PausedRequest): boolean =>
  paused.responseStatusCode !== undefined || paused.responseErrorReason !== undefined;
