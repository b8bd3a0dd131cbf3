/*
 * Gives React components a snapshot of the connection, read again from the shared transport when
 * its status signal fires. Snapshots are compared by content.
 */
import isEqual from "fast-deep-equal";
import { useSignalState } from "#www/foundations/react/signal-hooks.ts";
import type { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { transport } from "./transport.ts";

export interface TransportStatusRecord {
  status: TransportStatus;
  isReady: boolean;
  lastCloseCode: number;
  lastCloseReason: string;
}

/**
 * Builds a new object at each call, so comparing by identity would report a change every time.
 */
const readStatus = (): TransportStatusRecord => {
  const { status, isReady, lastCloseCode, lastCloseReason } = transport;
  return { status, isReady, lastCloseCode, lastCloseReason };
};

/** Whether there is a connection, and why the last one ended. */
export const useTransportStatus = (): TransportStatusRecord =>
  useSignalState(transport.onStatusChanged, readStatus, isEqual);
