/*
 * Posts a method with its parameters as one JSON form field and unwraps `data` from the answer; an
 * error status is returned, not thrown.
 */
import type { Service } from "./service.ts";

/** A call of the registry API as a client sends it. */
export async function callRegistry<Data = Record<string, unknown>>(
  { port }: Pick<Service, "port">,
  token: string,
  method: string,
  params: object = {},
): Promise<{ status: number; data: Data }> {
  // `fetch` adds the content type with the form's boundary itself.
  const body = new FormData();
  body.append("request", JSON.stringify({ method, params }));
  const headers = { authorization: `OAuth ${token}` };
  const response = await fetch(`http://127.0.0.1:${port}/api/`, { method: "POST", body, headers });
  return { status: response.status, data: ((await response.json()) as { data: Data }).data };
}
