/*
 * Gives two separate readings of a commit status: the response code it stands for, and whether the
 * same message is worth sending again. The code decides whether `assertCommitStatus` throws, and
 * the set answers `shouldRetry` on the error thrown. Neither is derived from the other, so a new
 * status has to be considered in both.
 */
import { CommitStatus } from "#shared/protocol/status.ts";
import { ResponseCode } from "#www/transport/socket/response-code.ts";

/**
 * Statuses that share a code can still differ in retrying: `SENDER_NOT_IN_CHAT` and `BANNED` both
 * become `FORBIDDEN`, but only the first is in the retryable set. That is why the original status
 * has to be kept beside the code.
 */
const codes: Readonly<Record<number, ResponseCode>> = {
  [CommitStatus.UNCOMMITTED]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.FULLY_COMMITTED]: ResponseCode.OK,
  [CommitStatus.CORVEX_COMMITTED]: ResponseCode.BAD_GATEWAY,
  [CommitStatus.FAILED]: ResponseCode.BAD_GATEWAY,
  [CommitStatus.NO_SUCH_CHAT]: ResponseCode.NOT_EXISTS_SERVICE,
  [CommitStatus.NOT_LEADING]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.FOREIGN_PARTITION]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.SENDER_NOT_IN_CHAT]: ResponseCode.FORBIDDEN,
  [CommitStatus.DUPLICATE]: ResponseCode.OK,
  [CommitStatus.POSTPROC_COMMITTED]: ResponseCode.OK,
  [CommitStatus.DASTRO_WRITE_FAILED]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.MESSAGE_NOT_FOUND]: ResponseCode.NOT_EXISTS_SERVICE,
  [CommitStatus.DEQUEUED_AFTER_ERROR]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.BAD_REQUEST]: ResponseCode.BAD_REQUEST,
  [CommitStatus.FILESHARE_FAILED]: ResponseCode.INTERNAL_ERROR,
  [CommitStatus.NO_PERMISSION]: ResponseCode.FORBIDDEN,
  [CommitStatus.CONFLICT]: ResponseCode.BAD_REQUEST,
  [CommitStatus.NO_SUCH_USER]: ResponseCode.BAD_REQUEST,
  [CommitStatus.THROTTLED]: ResponseCode.TOO_MANY_REQUESTS,
  [CommitStatus.BANNED]: ResponseCode.FORBIDDEN,
  [CommitStatus.BLACKLISTED]: ResponseCode.FORBIDDEN,
  [CommitStatus.NOT_FOUND]: ResponseCode.NOT_EXISTS_SERVICE,
  [CommitStatus.SPAM_DETECTED]: ResponseCode.BAD_REQUEST,
  [CommitStatus.RATE_LIMIT_EXCEEDED]: ResponseCode.TOO_MANY_REQUESTS,
  [CommitStatus.BLOCKED_BY_PRIVACY_SETTINGS]: ResponseCode.FORBIDDEN,
  [CommitStatus.PUSH_UNAUTHORIZED]: ResponseCode.UNAUTHORIZED,
};

/**
 * A status missing from the table becomes `NOT_IMPLEMENTED`, not OK, so an unknown status is
 * treated as a failure.
 */
export const commitStatusToResponseCode = (status: number): ResponseCode =>
  codes[status] ?? ResponseCode.NOT_IMPLEMENTED;

/** The same message may well be committed by another try. */
export const retryableCommitStatuses: ReadonlySet<number> = new Set([
  CommitStatus.NOT_LEADING,
  CommitStatus.FOREIGN_PARTITION,
  CommitStatus.UNCOMMITTED,
  CommitStatus.DASTRO_WRITE_FAILED,
  CommitStatus.DEQUEUED_AFTER_ERROR,
  CommitStatus.FILESHARE_FAILED,
  CommitStatus.THROTTLED,
  CommitStatus.RATE_LIMIT_EXCEEDED,
  CommitStatus.FAILED,
  CommitStatus.CORVEX_COMMITTED,
  CommitStatus.POSTPROC_COMMITTED,
  CommitStatus.SENDER_NOT_IN_CHAT,
  CommitStatus.NO_SUCH_CHAT,
]);
