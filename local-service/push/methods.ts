/*
 * Leads a request from its method name to the function that answers it. The table holds one
 * handler for each known name, and the context carries the world, the services and the session
 * they work with. Refusals thrown anywhere below a handler are turned into ordinary answers in one
 * place, so handlers can simply throw.
 */
import type { Bots } from "#service/bots/bots.ts";
import type { Calls } from "#service/calls/calls.ts";
import type { Meetings } from "#service/calls/meetings.ts";
import type { RateLimit } from "#service/model/rate-limit.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal, ResponseRefusal } from "#service/refusal.ts";
import { toCurrentUser } from "#service/wire/wire-person.ts";
import type { PushAnswer, PushRequest } from "#shared/protocol/requests.ts";
import { CommitStatus, ResponseStatus, type WireAnswer } from "#shared/protocol/status.ts";
import { TransportMethod } from "#shared/protocol/transport-method.ts";
import type { WhoamiAnswer } from "#shared/protocol/wire-user.ts";
import { history } from "./history.ts";
import { editHistory, listReactions, messageInfo, pollInfo } from "./message-queries.ts";
import { commit } from "./push-kinds.ts";
import type { Session } from "./session.ts";
import { subscribe } from "./subscribe.ts";

export interface RequestContext {
  world: World;
  calls: Calls;
  meetings: Meetings;
  bots: Bots;
  rateLimit: RateLimit;
  session: Session;
  guid: string;
}

/**
 * No real request is assignable to never, which is what lets handlers with different request types
 * share one table. The price is the cast in answer: nothing checks there that the request has the
 * form its handler expects.
 */
type Method = (context: RequestContext, request: never) => WireAnswer;

const methods: Partial<Record<string, Method>> = {
  [TransportMethod.WHOAMI]: whoami,
  [TransportMethod.HISTORY]: ({ world, guid }, request) => history(world, guid, request),
  [TransportMethod.PUSH]: push,
  [TransportMethod.EDIT_HISTORY]: ({ world, guid }, request) => editHistory(world, guid, request),
  [TransportMethod.MESSAGE_INFO]: ({ world, guid }, request) => messageInfo(world, guid, request),
  [TransportMethod.POLL_INFO]: ({ world, guid }, request) => pollInfo(world, guid, request),
  [TransportMethod.LIST_REACTIONS]: ({ world, guid }, request) => listReactions(world, guid, request),
  [TransportMethod.SUBSCRIBE]: subscribe,
};

/** Nothing for a method that does not exist. */
export function answer(context: RequestContext, name: string, request: object): WireAnswer | undefined {
  // Looks at the table's own keys only. A plain lookup of a name such as "toString" would find the
  // function every object inherits.
  const method = Object.hasOwn(methods, name) ? methods[name] : undefined;
  if (!method) return undefined;
  try {
    // Only errors thrown during the call are caught below; a handler that returned a promise would
    // have its rejection slip past.
    return method(context, request as never);
  } catch (error) {
    // The two refusals are told apart because only a refused commit can carry a waiting time.
    if (error instanceof CommitRefusal) {
      const answer: PushAnswer = { Status: error.status, Details: error.message };
      // A wait that is missing or 0 leaves RateLimit out of the answer.
      if (error.waitFor) answer.RateLimit = { WaitFor: error.waitFor };
      return answer;
    }
    if (error instanceof ResponseRefusal) return { Status: error.status, Details: error.message };
    // Other errors are faults and not refusals, so they go on to the caller instead of becoming an
    // answer.
    throw error;
  }
}

function whoami({ world, guid }: RequestContext): WhoamiAnswer {
  const person = world.people.get(guid);
  if (!person) throw new ResponseRefusal(ResponseStatus.UNAUTHORIZED, "No such user");
  // The clock gives milliseconds, and times 1000 makes microseconds. Someone who never set a
  // status gets time 0 and an empty one.
  return {
    UserInfo: toCurrentUser(person),
    UserStatusInfo: { Timestamp: person.status?.timestamp ?? 0, UserStatus: person.status?.value ?? {} },
    CurrentTime: Date.now() * 1000,
  };
}

function push(context: RequestContext, request: PushRequest): PushAnswer {
  // Many kinds store nothing worth reporting and give undefined, which still counts as fully
  // committed, just without MessageInfo. A repeated message is reported as a duplicate with the
  // time and number that commit returned.
  const committed = commit(context, request);
  return {
    Status: committed?.repeated ? CommitStatus.DUPLICATE : CommitStatus.FULLY_COMMITTED,
    MessageInfo: committed && { Timestamp: committed.timestamp, SeqNo: committed.seqNo },
  };
}
