import { BaseError } from "./base-error.ts";

export class InvalidStateError extends BaseError {}

export class InvalidUsageError extends BaseError {}
