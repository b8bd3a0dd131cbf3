/*
 * Asks two helper services over plain GET requests, one for lists of feedback reasons and one for
 * place suggestions. Each method catches the failure of its request, logs it and returns an empty
 * value, so callers need no error handling but can't tell a failure from an answer with nothing in
 * it.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getHttpErrorDetails } from "./registry-helpers.ts";
import type { RegistryTransport } from "./registry-transport.ts";

export interface FeedbackReasons {
  AudioReasons: unknown[];
  VideoReasons: unknown[];
}

export interface GeoSuggestRequest {
  term?: string;
  limit?: number;
  bbox?: readonly (number | string)[];
  inZone?: readonly (number | string)[];
  geoPoint?: readonly (number | string)[];
}

/** Helpers of other services of the operator: what they fail at is left out, nothing waits for them. */
export function createServiceMethods(transport: RegistryTransport) {
  return {
    async fetchRtcFeedbackReasons(call: { chatId: string; callGuid: string }): Promise<FeedbackReasons> {
      const headers = { "Accept-Language": i18n.locale() };
      // Declared outside the try so that the catch can log whether a body had arrived before the
      // failure.
      let data: FeedbackReasons | undefined;
      try {
        ({ data } = await transport.pureGetRequest<FeedbackReasons>(appConfig.get("rtcFeedbackUrl"), { headers }));
        return { AudioReasons: data.AudioReasons, VideoReasons: data.VideoReasons };
      } catch (error) {
        const { type } = getHttpErrorDetails(error);
        logAppError(error, { source: "backend", additional: { type, isPayloadExist: data !== undefined, ...call } });
        return { AudioReasons: [], VideoReasons: [] };
      }
    },

    async geoSuggest({ term = "", limit = 5, bbox, inZone, geoPoint }: GeoSuggestRequest): Promise<unknown> {
      // Coordinate lists become comma-separated text: [37.6, 55.7] goes out as "37.6,55.7". A list
      // that is not given stays undefined.
      const params = {
        part: term,
        bbox: bbox?.join(","),
        in: inZone?.join(","),
        ll: geoPoint?.join(","),
        results: limit,
      };
      try {
        const request = { params, withCredentials: true };
        return (await transport.pureGetRequest(appConfig.get("geoSuggestApiUrl"), request)).data;
      } catch (error) {
        // The error details are spread first, so the source and method named below win over fields
        // of the same name.
        logAppError(error, {
          ...getHttpErrorDetails(error),
          source: "suggest-geo",
          sourceMethod: "GET",
          additional: { transport: "http", params },
        });
        return undefined;
      }
    },
  };
}
