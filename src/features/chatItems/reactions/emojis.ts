import keywords from 'emojilib';
import groups from 'unicode-emoji-json/data-by-group.json';
import { comparable } from '@/base/comparable';
import { STORAGE_KEYS, storage } from '@/base/storage';

export interface Emoji {
  emoji: string;
  name: string;
}

export interface EmojiCategory {
  name: string;
  emojis: Emoji[];
}

/** Later ones show as empty boxes on phones that are a few years old. */
const NEWEST_VERSION = 14;
const MAX_RECENT = 24;

export const EMOJI_CATEGORIES: EmojiCategory[] = groups.map(({ name, emojis }) => ({
  name,
  emojis: emojis.filter(({ emoji_version: version }) => Number(version) <= NEWEST_VERSION),
}));

const all = new Map(
  EMOJI_CATEGORIES.flatMap(({ emojis }) => emojis.map((entry) => [entry.emoji, entry] as const)),
);

const wordsOf = (text: string) =>
  comparable(text)
    .split(/[\s_:,-]+/)
    .filter(Boolean);

const index = [...all.values()].map((entry) => ({
  entry,
  name: wordsOf(entry.name),
  words: wordsOf([entry.emoji, entry.name, ...(keywords[entry.emoji] ?? [])].join(' ')),
}));

/** Each word of the query begins a word of the emoji; those that have it in their name come first. */
export const searchEmojis = (query: string): Emoji[] => {
  const wanted = wordsOf(query);
  const fits = (words: string[]) => wanted.every((start) => words.some((word) => word.startsWith(start)));
  const found = index.filter(({ words }) => fits(words));
  return [...found.filter(({ name }) => fits(name)), ...found.filter(({ name }) => !fits(name))].map(
    ({ entry }) => entry,
  );
};

/** The latest first. */
export const readRecentEmojis = (): Emoji[] => {
  try {
    return (storage.getArray<string>(STORAGE_KEYS.RECENT_EMOJIS) ?? []).flatMap(
      (emoji) => all.get(emoji) ?? [],
    );
  } catch {
    return [];
  }
};

export const noteRecentEmoji = (emoji: string) => {
  const recent = new Set([emoji, ...readRecentEmojis().map((entry) => entry.emoji)]);
  storage.setArray(STORAGE_KEYS.RECENT_EMOJIS, [...recent].slice(0, MAX_RECENT));
};
