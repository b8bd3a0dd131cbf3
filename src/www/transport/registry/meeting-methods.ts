/*
 * Translates calls about meetings into backend requests: camelCase arguments become snake_case
 * parameters, and meeting records in the answers go through the wire readers to become
 * `MeetingInfo`. The two methods that create a meeting pass their config through `withEnvironment`
 * first; the others do not.
 */
import type { RegistryMeeting } from "#shared/protocol/state-sync.ts";
import type { MeetingInfo } from "#www/chats/model/meeting-info.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { deserializeVeskMeetingInfo, deserializeVeskReducedMeetingInfo } from "#www/transport/wire/meeting-readers.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

/** A flag may send meetings to another environment of the backend. */
function withEnvironment(config: RegistryRequestConfig = {}): RegistryRequestConfig {
  const environment = getStaticFlag("halvoraEnv");
  // The caller's headers come last and win over the flag. With no environment set, the spread adds
  // nothing and the header is left out.
  const headers = { ...(environment && { "X-Halvora-Env": environment }), ...config.headers };
  // `retry: 3` is a default that the caller's config can change. `headers` must follow `config`,
  // or the caller's own headers would replace the merged ones and the environment would be lost.
  return { retry: 3, ...config, headers: headers as NonNullable<RegistryRequestConfig["headers"]> };
}

/** Meetings: made, asked for and ended. */
export function createMeetingMethods(transport: RegistryTransport) {
  return {
    async createMeeting(
      { chatId, supportedFeatures }: { chatId?: string | undefined; supportedFeatures?: string[] },
      config?: RegistryRequestConfig,
    ): Promise<MeetingInfo> {
      const params = { chat_id: chatId, supported_features: supportedFeatures };
      const meeting = await transport.request<RegistryMeeting>("create_meeting", params, withEnvironment(config));
      return deserializeVeskMeetingInfo(meeting);
    },

    async createPersonalMeeting(
      { callType, userGuid, supportedFeatures }: { callType: string; userGuid: string; supportedFeatures?: string[] },
      config?: RegistryRequestConfig,
    ): Promise<{ ringingId: string; meetingInfo: MeetingInfo }> {
      const params = { call_type: callType, user_guid: userGuid, supported_features: supportedFeatures };
      const answer = await transport.request<{ ringing_id: string; meeting_info: RegistryMeeting }>(
        "create_personal_meeting",
        params,
        withEnvironment(config),
      );
      // The ringing id belongs to the call and not to the meeting record, so it is handed over
      // beside the converted meeting.
      return { ringingId: answer.ringing_id, meetingInfo: deserializeVeskMeetingInfo(answer.meeting_info) };
    },

    // Gives the backend's answer unconverted and takes no config, so callers cannot cancel it or
    // change its headers.
    endPersonalMeeting: ({ meetingId, action, details }: { meetingId: string; action: string; details?: string }) =>
      transport.request("end_personal_meeting", { meeting_id: meetingId, action, details }),

    /** Meetings that the registry does not know yet are missing. */
    async getReducedMeetingsInfo(meetingIds: string[], config?: RegistryRequestConfig): Promise<MeetingInfo[]> {
      // An answer without a list reads as an empty one. The result can be shorter than
      // `meetingIds`, so match by id and not by position.
      const { meetings = [] } = await transport.request<{ meetings?: RegistryMeeting[] }>(
        "get_reduced_meetings_info",
        { meeting_ids: meetingIds },
        config,
      );
      // `map` also passes the index as a second argument, so the reader must not gain an optional
      // second parameter without a wrapper here.
      return meetings.map(deserializeVeskReducedMeetingInfo);
    },

    // Unlike the reduced form, this asks for a single meeting and expects a record in the answer:
    // there is no fallback for an empty one.
    async getFullMeetingInfo(meetingId: string, config?: RegistryRequestConfig): Promise<MeetingInfo> {
      const params = { meeting_id: meetingId };
      return deserializeVeskMeetingInfo(
        await transport.request<RegistryMeeting>("get_full_meeting_info", params, config),
      );
    },
  };
}
