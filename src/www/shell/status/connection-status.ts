/*
 * Turns a connection state into the words of the status bar and decides whether a retry is
 * offered. The checks for the text run in order and the first match wins, so a reason given by the
 * close code goes before the countdown.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";

export interface ConnectionState {
  status: TransportStatus;
  closeCode: number;
  secondsLeft: number;
  hasTimer: boolean;
}

const manualRetryCodes = new Set<number>([
  CloseCode.OFFLINE,
  CloseCode.STOP,
  CloseCode.NOT_INTERNAL_NETWORK,
  CloseCode.NETWORK_ERROR,
]);

/** The bar may be needed before any catalogue has arrived; these words then stand in. */
const wordsWithoutCatalogue = { connecting: "Подключение...", retry: "Перезагрузить" };

export function getConnectionText({ status, closeCode, secondsLeft }: ConnectionState): string {
  if (!i18n.locale()) return wordsWithoutCatalogue.connecting;
  if (status === TransportStatus.OPEN) return "";
  if (status === TransportStatus.CONNECTING) return i18n("common.connecting");
  if (closeCode === CloseCode.OFFLINE) return i18n("common.wait_for_network");
  if (closeCode === CloseCode.NOT_INTERNAL_NETWORK) return i18n("error.not_internal_network");
  // Without a countdown the seconds are 0 as well, so this line covers both a wait that is over
  // and no wait at all. With 5 left, the plural form for 5 goes into the sentence below.
  if (secondsLeft <= 0) return i18n("common.connecting");
  return i18n("common.trying_to_connect", { plural_seconds: i18n("chat.plural_seconds", null, secondsLeft) });
}

/**
 * A countdown permits a retry whatever the close code; without one, only the listed codes do.
 */
export const canRetryConnection = ({ status, closeCode, hasTimer }: ConnectionState): boolean =>
  status === TransportStatus.CLOSED && (hasTimer || manualRetryCodes.has(closeCode));

export const getRetryText = (): string => (i18n.locale() ? i18n("common.connect") : wordsWithoutCatalogue.retry);
