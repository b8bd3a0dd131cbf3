/*
 * Runs callbacks for a chat once its id can be resolved, or once the chat is entered. A task that
 * comes too early waits in the scheduler's own list. Loaded chats and a known user release the
 * tasks that need only an id, while entering a chat moves its waiting tasks to a queue of that
 * chat and unlocks it. The app store has to be set before tasks are added, because targets are
 * resolved against its state.
 */
import { Task } from "#shared/async/task.ts";
import { TaskQueue } from "#shared/async/task-queue.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { type ChatTarget, resolveChatTarget } from "#www/state/selectors/resolve-chat-target.ts";

/** A task runs as soon as its stage is reached. */
export const ChatTaskStage = { CHAT_ID_RESOLVED: 0, CHAT_ENTERED: 1 } as const;
export type ChatTaskStage = (typeof ChatTaskStage)[keyof typeof ChatTaskStage];

export interface ChatTask {
  params: ChatTarget;
  stage: ChatTaskStage;
  callback: (chatId: string) => void;
  tag?: string;
  /** Takes the place of waiting tasks with the same tag. */
  removeOld?: boolean;
}

type TaggedTask = Pick<ChatTask, "tag" | "removeOld">;

class ChatTaskController {
  active = false;
  readonly #queue = new TaskQueue(true);

  constructor(readonly chatId: string) {}

  get isLocked(): boolean {
    return this.#queue.isLocked;
  }

  addTask(run: (chatId: string) => void, { tag, removeOld }: TaggedTask): void {
    const task = new Task(() => run(this.chatId), tag === undefined ? {} : { tag });
    // A filter goes along only when removeOld is set and there is a tag, so an untagged task does
    // not ask to replace others.
    this.#queue.push(task, removeOld && tag !== undefined ? { tag } : undefined);
  }

  enter(): void {
    // Set before the unlock, so that a task started by it finds the chat active.
    this.active = true;
    this.#queue.unlock();
  }

  leave(): void {
    this.active = false;
    this.#queue.lock();
  }
}

/** Holds what has to be done in a chat until the chat is known, or open. */
export class ChatTaskScheduler {
  readonly #controllers = new LruCache<string, { controller: ChatTaskController }>();
  #queue: ChatTask[] = [];

  addTask(task: ChatTask): void {
    const chatId = resolveChatTarget(getAppStore().getState(), task.params);
    const controller = chatId === undefined ? undefined : this.#getController(chatId);
    if (chatId !== undefined && task.stage === ChatTaskStage.CHAT_ID_RESOLVED) {
      task.callback(chatId);
    } else if (controller && !controller.isLocked) {
      // An unlocked queue means that the chat is open now. After a leave the queue is locked, and
      // new CHAT_ENTERED tasks wait in the scheduler's list until the next enter.
      controller.addTask(task.callback, task);
    } else {
      if (task.removeOld) this.#queue = this.#queue.filter(waiting => waiting.tag !== task.tag);
      this.#queue.push(task);
    }
  }

  handleChatsLoaded(): void {
    const state = getAppStore().getState();
    this.#runResolved(task => resolveChatTarget(state, task.params));
  }

  handleUserAuth(authId: string): void {
    // A private chat id follows from the two user ids, so these tasks need no loaded chat. Targets
    // without a guid keep waiting.
    this.#runResolved(({ params: { guid } }) => (guid ? makePrivateChatId(authId, guid) : undefined));
  }

  handleEnter(chatId: string): void {
    const controller = this.#getController(chatId) ?? new ChatTaskController(chatId);
    this.#controllers.add(chatId, { controller });
    const state = getAppStore().getState();
    // On a first enter the queue is still locked here, so the waiting tasks are all lined up, in
    // the order they were added, before enter() lets them run. Tasks of either stage are taken if
    // they resolve to this chat.
    for (const task of this.#take(waiting => resolveChatTarget(state, waiting.params) === chatId)) {
      controller.addTask(task.callback, task);
    }
    controller.enter();
  }

  handleLeave(chatId: string): void {
    this.#getController(chatId)?.leave();
  }

  isChatActive(chatId: string): boolean {
    return this.#getController(chatId)?.active ?? false;
  }

  #getController(chatId: string): ChatTaskController | undefined {
    return this.#controllers.get(chatId, { doNotBubble: true })?.controller;
  }

  #runResolved(resolve: (task: ChatTask) => string | undefined): void {
    // CHAT_ENTERED tasks stay in the list even when their chat can be resolved, as only
    // handleEnter may release them.
    const isReady = (task: ChatTask) => task.stage === ChatTaskStage.CHAT_ID_RESOLVED && resolve(task) !== undefined;
    for (const task of this.#take(isReady)) {
      const chatId = resolve(task);
      if (chatId !== undefined) task.callback(chatId);
    }
  }

  /** Takes the tasks out before any of them runs: a task may add others. */
  #take(isTaken: (task: ChatTask) => boolean): ChatTask[] {
    const taken = this.#queue.filter(isTaken);
    // The list is replaced before the caller runs anything, so a callback that adds a task writes
    // to the new list and its task is not lost.
    this.#queue = this.#queue.filter(task => !taken.includes(task));
    return taken;
  }
}

export const chatTaskScheduler = new ChatTaskScheduler();
