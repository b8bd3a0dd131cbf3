import type { CommitStatus, ResponseStatus } from "#shared/protocol/status.ts";

/** A `push` that the service does not carry out. */
export class CommitRefusal extends Error {
  readonly status: CommitStatus;
  /** Seconds until another try makes sense. */
  readonly waitFor: number | undefined;

  constructor(status: CommitStatus, message: string, waitFor?: number) {
    super(message);
    this.status = status;
    this.waitFor = waitFor;
  }
}

/** Any other request over the socket that the service does not answer. */
export class ResponseRefusal extends Error {
  readonly status: ResponseStatus;

  constructor(status: ResponseStatus, message: string) {
    super(message);
    this.status = status;
  }
}

/** A request over HTTP that the service does not answer. */
export class HttpRefusal extends Error {
  readonly httpStatus: number;
  readonly code: string;
  /** The part of the backend that refused. */
  readonly source: string;

  constructor(httpStatus: number, code: string, message: string = code, source = "registry") {
    super(message);
    this.httpStatus = httpStatus;
    this.code = code;
    this.source = source;
  }
}
