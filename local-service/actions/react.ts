/*
 * Records a person's reaction to a message or their vote in a poll. Both functions check the
 * request before they change anything, then replace the person's earlier entry, raise a counter,
 * save the message and deliver the outcome. The entries are keyed by guid, so a person has at most
 * one of each kind per message.
 */
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toPollResults, toReactions } from "#service/wire/wire-message.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { WireReaction, WireVote } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { findChat, findMessage } from "./find-chat.ts";
import { findPoll } from "./find-poll.ts";

export function react(world: World, guid: string, reaction: WireReaction): Message {
  const chat = findChat(world, guid, reaction.ChatId, "send_reactions");
  const message = findMessage(chat, reaction);
  const { Type: type } = reaction;
  // Taking a reaction back needs no type.
  if (!reaction.Remove && !Number.isInteger(type)) throw new CommitRefusal(CommitStatus.BAD_REQUEST, "Type is missing");
  const reactions = { ...message.reactions };
  // The old reaction goes in either case: a removal ends with this, a new type is put in its place
  // below.
  delete reactions[guid];
  const at = world.clock.next();
  if (!reaction.Remove && type !== undefined) reactions[guid] = { type, at };
  message.reactions = reactions;
  message.reactionsVersion = (message.reactionsVersion ?? 0) + 1;
  world.saveMessage(message);
  world.deliver(
    chat.memberGuids,
    {
      ClientMessage: { Reaction: { ChatId: chat.id, Timestamp: message.timestamp, Type: type } },
      ServerMessageInfo: { From: authorOf(world, guid), Timestamp: at },
      ...toReactions(world, message),
    },
    chat.id,
  );
  return message;
}

/** A poll inside a forwarded message is answered where it was first posted. */
export function vote(world: World, guid: string, request: WireVote): Message {
  const { chat, message } = findPoll(world, guid, request);
  const poll = message.plain?.Poll;
  const choices = request.Choices ?? [];
  // Choices are positions in `Answers`: with three answers 0 to 2 are possible, and 3 is refused.
  // An empty list passes and takes the vote back.
  const possible = choices.every(choice => poll?.Answers?.[choice] !== undefined);
  // A poll with `MaxChoices` absent or 0 allows one choice.
  if (!poll || !possible || choices.length > (poll.MaxChoices || 1)) {
    throw new CommitRefusal(CommitStatus.BAD_REQUEST, "No such answer");
  }
  const votes = { ...message.votes };
  delete votes[guid];
  const at = world.clock.next();
  if (choices.length > 0) votes[guid] = { choices, at };
  // The new votes must be in place before `tell` runs, because it works out the results from the
  // message.
  message.votes = votes;
  message.votesVersion = (message.votesVersion ?? 0) + 1;
  world.saveMessage(message);
  // `Choices` is a parameter because the voter and the others may be told different things; the
  // results are the same for both.
  const tell = (guids: Iterable<string>, Choices: number[] | undefined) =>
    world.deliver(guids, {
      ClientMessage: {
        Vote: { ChatId: chat.id, Timestamp: message.timestamp, Choices, Results: toPollResults(world, message) },
      },
      ServerMessageInfo: { From: authorOf(world, guid), Timestamp: at },
    });
  // Who voted for what is secret in an anonymous poll.
  const others = chat.memberGuids.filter(member => member !== guid);
  tell(others, poll.IsAnonymous ? undefined : choices);
  // The voter gets their own choices even in an anonymous poll.
  tell([guid], choices);
  return message;
}

/**
 * Gives undefined for a guid that is not among the people, and the news then goes out without an
 * author.
 */
const authorOf = (world: World, guid: string) => {
  const person = world.people.get(guid);
  return person && toWireAuthor(person);
};
