/** The name under which the push service counts this client. */
export function getPushClientUserAgent(page?: string, serviceId?: number, version?: string): string {
  return navigator.userAgent;
}
