/*
 * Makes the caller's session follow a chat or some people for a limited time, and answers with how
 * those people are now. A `ChatId` takes precedence, and people named beside it are then ignored.
 * Both the following and the answer cover only people who exist and let the caller see their
 * online status.
 */
import type { Person } from "#service/model/person.ts";
import { isAllowed } from "#service/model/privacy.ts";
import type { SubscribeAnswer, SubscribeRequest } from "#shared/protocol/requests.ts";
import { findReadable } from "./history.ts";
import type { RequestContext } from "./methods.ts";

const maxMinutes = 10;

/** Follows a chat that is only looked at, or people: the answer tells how they are now. */
export function subscribe({ world, session, guid }: RequestContext, request: SubscribeRequest): SubscribeAnswer {
  // The duration comes in microseconds: 60,000,000 becomes 60,000 milliseconds, and anything above
  // 600,000 is cut to that. Without one the watch ends at once.
  const milliseconds = Math.min((request.Duration ?? 0) / 1000, maxMinutes * 60_000);
  if (request.ChatId) {
    session.watch(findReadable(world, guid, request.ChatId).id, milliseconds);
    return {};
  }
  const people = [request.Guid, ...(request.Guids ?? [])]
    .flatMap(id => world.people.get(id ?? "") ?? [])
    .filter(person => isAllowed(world, person.guid, "online_status", guid));
  for (const person of people) session.watch(person.guid, milliseconds);
  const [first] = people;
  return {
    ...(request.Guid && first && presenceOf(first, world.presence.isOnline(first.guid))),
    UserStatuses: people.map(({ guid: Guid, status }) => ({
      Guid,
      Timestamp: status?.timestamp ?? 0,
      UserStatus: status?.value ?? {},
    })),
    CurrentTime: Date.now() * 1000,
  };
}

/** How long a heartbeat keeps somebody online. */
export const onlineSeconds = 60;

const presenceOf = (person: Person, isOnline: boolean): SubscribeAnswer => ({
  OnlineDuration: isOnline ? onlineSeconds : 0,
  LastSeenTsMcs: isOnline ? Date.now() * 1000 : person.lastSeen,
});
