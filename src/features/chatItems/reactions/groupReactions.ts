/*
 * Turns a flat list of reactions into one group per emoji and marks the user's own reaction in it.
 */
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { ChatItemReaction } from '@/models/reaction';

export interface ReactionGroup {
  emoji: string;
  /** The user's own first. */
  reactions: ChatItemReaction[];
  own?: ChatItemReaction;
}

/**
 * Without an isrl nothing matches, so an unknown user owns no reaction.
 */
export const isBy = (reaction: ChatItemReaction, isrl?: ISRL | null) =>
  Boolean(isrl) && isrlUtils.isEqual(reaction.createdByIsrl, isrl);

/** By emoji, in the order in which each was first used. */
export const groupReactions = (
  reactions: readonly ChatItemReaction[] | null | undefined,
  myIsrl?: ISRL | null,
): ReactionGroup[] => {
  const groups = new Map<string, ReactionGroup>();
  for (const reaction of reactions ?? []) {
    const emoji = reaction.reaction;
    if (!emoji) continue;
    const group = groups.get(emoji) ?? { emoji, reactions: [] };
    // Setting a key again keeps its place in the Map, which preserves the order of first use.
    groups.set(emoji, group);
    if (isBy(reaction, myIsrl)) {
      group.own = reaction;
      group.reactions.unshift(reaction);
    } else group.reactions.push(reaction);
  }
  return [...groups.values()];
};
