/*
 * Starts, ends and describes calls on top of chats. A meeting points to its chat by chat_id, and
 * the rights in that chat decide who may see the meeting. Group calls need an existing chat, while
 * a personal call gets its private chat first, then the meeting, then the ringing.
 */
import { createPrivateChat } from "#service/actions/create-chat.ts";
import type { Chat } from "#service/model/chat.ts";
import { isAllowed } from "#service/model/privacy.ts";
import { HttpRefusal } from "#service/refusal.ts";
import type { RegistryMeeting } from "#shared/protocol/state-sync.ts";
import { chatParam, optionalText, personParam, textList, textParam } from "./params.ts";
import type { Params, RegistryContext, RegistryMethods } from "./registry.ts";

/**
 * Resolves the meeting and then its chat. An unknown meeting, a lost chat and a missing read right
 * all end in the same 404, so the answer does not tell them apart.
 */
function findMeeting(
  { world, meetings, guid }: RegistryContext,
  params: Params,
): { meeting: RegistryMeeting; chat: Chat } {
  const meeting = meetings.find(textParam(params, "meeting_id"));
  const chat = world.chats.get(meeting?.chat_id ?? "");
  if (!meeting || !chat || !world.may(chat, guid, "read")) throw new HttpRefusal(404, "meeting_not_found");
  return { meeting, chat };
}

export const meetingMethods: RegistryMethods = {
  create_meeting: ({ world, meetings, guid }, params) =>
    meetings.start(chatParam(world, guid, params, "manage_meetings"), guid, "group"),
  create_personal_meeting: ({ world, meetings, guid }, params) => {
    const partner = personParam(world, params, "user_guid");
    // Checked before the chat is created, so a refused call leaves no new chat behind.
    if (!isAllowed(world, partner.guid, "calls", guid)) throw new HttpRefusal(403, "blocked_by_privacy_settings");
    const chat = createPrivateChat(world, guid, partner.guid);
    const meeting = meetings.start(chat, guid, optionalText(params, "call_type") ?? "personal");
    // The ringing needs the started meeting, and the client gets the ids of both.
    return { ringing_id: meetings.ring(meeting, guid, partner.guid), meeting_info: meeting };
  },
  end_personal_meeting: (context, params) => {
    const { meeting, chat } = findMeeting(context, params);
    context.meetings.end(meeting, chat, context.guid);
    return {};
  },
  get_full_meeting_info: (context, params) => findMeeting(context, params).meeting,
  // A list is answered as far as possible: ids that findMeeting would refuse are left out here
  // instead of failing the whole request.
  get_reduced_meetings_info: ({ world, meetings, guid }, params) => ({
    meetings: textList(params.meeting_ids).flatMap(id => {
      const meeting = meetings.find(id);
      const chat = world.chats.get(meeting?.chat_id ?? "");
      return meeting && chat && world.may(chat, guid, "read") ? [meeting] : [];
    }),
  }),
};
