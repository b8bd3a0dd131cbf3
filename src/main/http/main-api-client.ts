/*
 * Sends requests to the one API address and unwraps the data member of the JSON answer. doRequest
 * adds repeated tries around #request, which makes a single call and turns network, status and
 * parsing failures into errors. The authorization header is kept in the client and goes with each
 * request made after it is set.
 */
import { app, net } from "electron";
import { mainConfig } from "#main/main-config.ts";
import { pause } from "#shared/async/pause.ts";
import { AppNetworkError, errorForStatus, ServerError } from "./network-errors.ts";

const maxAttempts = 3;
/**
 * Gives about 2.7 seconds after the first try and 7.4 after the second.
 */
const retryDelay = (attempt: number) => 1000 * Math.exp(attempt);

/** The main process's own calls of the backend, before any window exists. */
export class MainApiClient {
  #authorization: string | undefined;
  readonly #apiUrl: string;

  constructor(apiUrl: string) {
    this.#apiUrl = apiUrl;
  }

  /**
   * undefined takes the header off later requests.
   */
  setOAuthToken(headerValue: string | undefined): void {
    this.#authorization = headerValue;
  }

  async doRequest(body: string | FormData, method: string, attempt?: number): Promise<unknown> {
    try {
      return await this.#request(body, method);
    } catch (error) {
      // Without an attempt number nothing is repeated. Starting from 1, a lasting ServerError is
      // thrown after the third request; other errors are thrown at once.
      if (attempt === undefined || attempt >= maxAttempts || !(error instanceof ServerError)) throw error;
      await pause(retryDelay(attempt));
      return this.doRequest(body, method, attempt + 1);
    }
  }

  getExperiments(): Promise<unknown> {
    const form = new FormData();
    form.set("request", JSON.stringify({ method: "get_experiments", params: {} }));
    return this.doRequest(form, "POST", 1);
  }

  async #request(body: string | FormData, method: string): Promise<unknown> {
    let response: Response;
    try {
      // Redirects are not followed, so the authorization header is not carried to another address.
      // A form gets no Content-Type here, because fetch writes it with the boundary that separates
      // the parts.
      response = await net.fetch(this.#apiUrl, {
        method,
        body,
        redirect: "manual",
        headers: {
          "User-Agent": app.userAgentFallback,
          ...(typeof body === "string" && { "Content-Type": "text/plain;charset=UTF-8" }),
          ...(this.#authorization && { Authorization: this.#authorization }),
        },
      });
    } catch (error) {
      const { message, stack } = error as Error;
      throw new AppNetworkError("Request failed", undefined, { additional: { error: message } }, stack);
    }
    const failure = errorForStatus(response.status);
    if (failure) throw failure;
    const answer = await response.text().catch(() => {
      throw new AppNetworkError("Request aborted");
    });
    // The catch also covers an answer of plain null, where reading data throws; an object without
    // data gives undefined.
    try {
      return (JSON.parse(answer) as { data: unknown }).data;
    } catch {
      throw new AppNetworkError("Parsed Error");
    }
  }
}

export const mainApiClient = new MainApiClient(String(mainConfig.frontendConfig.get("apiUrl")));
