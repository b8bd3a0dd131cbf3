import { Map as ImmutableMap, Set as ImmutableSet } from "immutable";

/** By chat id, microseconds. */
type Times = ImmutableMap<string, number>;

/** From here on sorting everything once is cheaper than moving the chats one by one. */
const maxMoves = 32;

type Entry = readonly [chatId: string, time: number];

const compare = ([a, timeOfA]: Entry, [b, timeOfB]: Entry) => timeOfB - timeOfA || (a < b ? -1 : Number(a > b));

/** Where the chat stands in the sorted list, or would stand. */
function findPlace(ids: readonly string[], times: Times, chatId: string): number {
  const entryOf = (id: string): Entry => [id, times.get(id) ?? 0];
  const entry = entryOf(chatId);
  let [low, high] = [0, ids.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (compare(entryOf(ids[middle] ?? ""), entry) < 0) low = middle + 1;
    else high = middle;
  }
  return low;
}

interface SortedChats {
  ids: readonly string[];
  times: Times;
}

function place(
  { ids: sorted, times: before }: SortedChats,
  times: Times,
  moved: ImmutableSet<string> | undefined,
): readonly string[] {
  if (!moved)
    return times
      .toArray()
      .sort(compare)
      .map(([chatId]) => chatId);
  const ids = [...sorted];
  let placed = before;
  for (const chatId of moved) {
    if (placed.has(chatId)) ids.splice(findPlace(ids, placed, chatId), 1);
    const time = times.get(chatId);
    placed = time === undefined ? placed.delete(chatId) : placed.set(chatId, time);
    if (time !== undefined) ids.splice(findPlace(ids, placed, chatId), 0, chatId);
  }
  return ids;
}

/** Chats by their latest activity. A burst of messages only notes who moved; the list is made when somebody reads it. */
export class ChatOrder {
  static readonly empty = new ChatOrder(ImmutableMap(), { ids: [], times: ImmutableMap() }, ImmutableSet());

  private constructor(
    /** The time by which each chat stands where it stands. */
    readonly times: Times,
    private sorted: SortedChats,
    /** Nothing when too many moved to tell them apart. */
    private moved: ImmutableSet<string> | undefined,
  ) {}

  /** The latest activity first. */
  get ids(): readonly string[] {
    if (this.moved?.size !== 0) {
      this.sorted = { ids: place(this.sorted, this.times, this.moved), times: this.times };
      this.moved = ImmutableSet();
    }
    return this.sorted.ids;
  }

  /** Asks for the time of each chat; without one the chat leaves the list. */
  update(chatIds: Iterable<string>, getTime: (chatId: string) => number | undefined): ChatOrder {
    const moved = new Set<string>();
    const times = this.times.withMutations(next => {
      for (const chatId of chatIds) {
        const time = getTime(chatId);
        if (time === this.times.get(chatId)) continue;
        moved.add(chatId);
        if (time === undefined) next.delete(chatId);
        else next.set(chatId, time);
      }
    });
    if (moved.size === 0) return this;
    const areFew = this.moved && this.moved.size + moved.size <= maxMoves;
    return new ChatOrder(times, this.sorted, areFew ? this.moved?.union(moved) : undefined);
  }
}
