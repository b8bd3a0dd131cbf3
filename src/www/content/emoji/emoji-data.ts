import type { CompactEmoji, ShortcodesDataset } from "emojibase";
import { i18n } from "#shared/i18n/i18n.ts";

export interface Emoji {
  readonly unicode: string;
  /** In the language of the interface. */
  readonly label: string;
  /** What may be typed between colons. */
  readonly shortcodes: readonly string[];
}

export interface EmojiGroup {
  readonly titleKey: string;
  readonly emojis: readonly Emoji[];
}

/** Groups of the data in the order of the picker. The data's group 2 holds parts that nobody writes alone. */
const groups = [[0, 1], [3], [4], [6], [5], [7], [8], [9]];

export const recentEmojisTitleKey = "emojis.0";

function groupEmojis(emojis: readonly CompactEmoji[], shortcodes: ShortcodesDataset): EmojiGroup[] {
  const inOrder = emojis.toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0));
  return groups.map((members, index) => ({
    titleKey: `emojis.${index + 1}`,
    emojis: inOrder
      .filter(({ group }) => group !== undefined && members.includes(group))
      .map(({ unicode, label, hexcode }) => ({ unicode, label, shortcodes: [shortcodes[hexcode] ?? []].flat() })),
  }));
}

async function load(): Promise<EmojiGroup[]> {
  const isRussian = i18n.locale() === "ru";
  const [emojis, shortcodes] = await Promise.all([
    isRussian ? import("emojibase-data/ru/compact.json") : import("emojibase-data/en/compact.json"),
    import("emojibase-data/en/shortcodes/github.json"),
  ]);
  return groupEmojis(emojis.default, shortcodes.default);
}

let loading: Promise<EmojiGroup[]> | undefined;

/** Every emoji in the groups of the picker; half a megabyte that is fetched when it is first needed. */
export function loadEmojiGroups(): Promise<EmojiGroup[]> {
  loading ??= load().catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** The emojis whose name begins with the words typed, then those that hold them. */
export function findEmojisByName(groups: readonly EmojiGroup[], typed: string, limit: number): Emoji[] {
  const name = typed.replace(/:$/, "").toLowerCase();
  if (!/[a-z\d]/.test(name)) return [];
  const all = groups.flatMap(({ emojis }) => emojis);
  const matching = (test: (code: string) => boolean) => all.filter(({ shortcodes }) => shortcodes.some(test));
  const found = new Set([
    ...matching(code => code === name),
    ...matching(code => code.startsWith(name)),
    ...matching(code => code.includes(name)),
  ]);
  return [...found].slice(0, limit);
}
