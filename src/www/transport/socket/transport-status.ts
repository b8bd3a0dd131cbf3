export { TransportStatus } from "#www/foundations/connection/connection-state.ts";
