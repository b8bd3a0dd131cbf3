import type { AppThunk } from "#www/state/types.ts";

/** What the window's own controls start in modules above the shell; a control without a target is not drawn. */
export interface ShellPorts {
  openSettings?: (page?: string, params?: object) => AppThunk;
}

export const shellPorts: ShellPorts = {};

export function setShellPorts(ports: ShellPorts): void {
  Object.assign(shellPorts, ports);
}
