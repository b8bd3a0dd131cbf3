/*
 * Shows a poll either as choices to press or as results with percentages, depending on the type of
 * the poll state. That state is read from the store when it is there and otherwise built from the
 * message's own content. A vote goes from `PollChoices` through `onVote` to a dispatched thunk,
 * and the buttons stay disabled until its promise settles. Answers are identified by their index
 * in the choices, in the counts and in what is sent.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { PollContent } from "#www/chats/model/message-content.ts";
import { makePollState, PollKind, type PollState } from "#www/chats/model/poll-kind.ts";
import { getPollState } from "#www/chats/selectors/poll-selectors.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { votePollMessage } from "./vote.ts";
import "./poll-message.css";

const block = appBlock("poll");

/** Whoever has voted sees how the others did. */
function PollResults({ answers, state }: { answers: readonly string[]; state: PollState }) {
  const { results, myChoices } = state;
  // No voters or no results give 0, which avoids a division by zero. Each share is rounded by
  // itself, so the sum can miss 100: three answers with one vote each out of 3 show 33, 33 and 33.
  const percentOf = (votes: number) => (results?.votedCount ? Math.round((votes / results.votedCount) * 100) : 0);
  return answers.map((answer, index) => {
    // An answer that is missing from the counts is shown with 0 votes.
    const votes = results?.answers[index] ?? 0;
    const isMine = myChoices.includes(index);
    return (
      <li key={answer} className={block("answer", { active: isMine })}>
        <span className={block("filler")} style={{ inlineSize: `${percentOf(votes)}%` }} />
        <span dir="auto">{answer}</span>
        {isMine && <SpriteIcon id="tick-outline" size="xs" />}
        <span className={block("statistic")}>
          {percentOf(votes)}% <span className={block("quantity")}>{votes}</span>
        </span>
      </li>
    );
  });
}

interface ChoicesProps {
  readonly answers: readonly string[];
  readonly isMultiChoice: boolean;
  /**
   * Has to resolve even when the vote fails, since a rejection would leave the buttons disabled.
   * `votePollMessage` catches the errors of its request for this.
   */
  readonly onVote: (answers: number[]) => Promise<void>;
}

/** One answer is given by pressing it; several are marked first. */
function PollChoices({ answers, isMultiChoice, onVote }: ChoicesProps) {
  const [chosen, setChosen] = useState<readonly number[]>([]);
  const [isSending, setIsSending] = useState(false);
  const vote = async (choices: readonly number[]) => {
    setIsSending(true);
    // Copied because the state array is readonly and the callback takes a mutable one.
    await onVote([...choices]);
    setIsSending(false);
  };
  const press = (index: number) => {
    const next = chosen.includes(index) ? chosen.filter(other => other !== index) : [...chosen, index].toSorted();
    // A single choice is replaced, not toggled, so pressing the same answer again keeps it marked
    // and sends it once more.
    setChosen(isMultiChoice ? next : [index]);
    // The index is passed directly because `chosen` still holds the old value during this render.
    if (!isMultiChoice) void vote([index]);
  };
  return (
    <>
      {answers.map((answer, index) => (
        <li key={answer}>
          <Pressable onPress={() => press(index)}>
            <button
              type="button"
              tabIndex={-1}
              className={block("answer", { choice: true, active: chosen.includes(index) })}
              aria-pressed={chosen.includes(index)}
              disabled={isSending}
            >
              <span className={block("mark")}>
                {chosen.includes(index) && <SpriteIcon id="tick-outline" size="xs" />}
              </span>
              <span dir="auto">{answer}</span>
            </button>
          </Pressable>
        </li>
      ))}
      {isMultiChoice && (
        <li>
          <Button
            primary
            expanded
            text={i18n("polls.vote")}
            disabled={chosen.length === 0}
            loading={isSending}
            onClick={() => void vote(chosen)}
          />
        </li>
      )}
    </>
  );
}

/** A question to the chat. */
export function PollMessage({ poll }: { poll: PollContent }) {
  const dispatch = useAppDispatch();
  const { chatId, timestamp, parentKey } = useMessageContext();
  // New on each render, which is why the selector's dependencies list the single fields and not
  // this object.
  const key = { chatId, timestamp };
  const stored = useShallowSelector(state => getPollState(state, key, parentKey), [chatId, timestamp, parentKey]);
  // Without an entry in the store, the results, own choices and completion that came with the
  // message decide what is shown.
  const state = stored ?? makePollState(poll, poll.results, poll.myChoices, poll.results?.completed);
  const { title, answers, isAnonymous } = poll;
  return (
    <div className={block("frame")}>
      <h2 className={block("title")} dir="auto">
        {title}
      </h2>
      <div className={block("header")}>
        {i18n("polls.answers_plural", null, state.results?.votedCount ?? 0)}
        {isAnonymous && <span>{i18n("polls.anonymous_survey")}</span>}
      </div>
      <ul className={block()}>
        {state.type === PollKind.INFO ? (
          <PollResults answers={answers} state={state} />
        ) : (
          <PollChoices
            answers={answers}
            isMultiChoice={state.isMultiChoice}
            onVote={choices => dispatch(votePollMessage(key, choices, parentKey))}
          />
        )}
      </ul>
    </div>
  );
}
