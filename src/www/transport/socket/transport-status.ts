export const TransportStatus = { CLOSED: 0, CONNECTING: 1, OPEN: 2 } as const;
export type TransportStatus = (typeof TransportStatus)[keyof typeof TransportStatus];
