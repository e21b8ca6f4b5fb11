import { ITEM_TYPE_ENUM } from '@/base/enums';
import type { IAgent } from '@/models/agent';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';

export const AGENT_IMAGE_SIZE = 28;
export const AGENT_IMAGE_BORDER_WIDTH = 0.5;
export const MAX_AGENT_IMAGES = 3;

interface People extends Pick<FeedItem, 'itemType' | 'creator' | 'collaborators' | 'isCreatorAnonymous'> {
  userIsrl?: AnyIsrl;
}

/** Whose photos stand for an item. A discussion shows whom the user talks to, not the user. */
export const getAgentListForItemFromCreatorAndCollaborators = (people: People): IAgent[] => {
  const { userIsrl, itemType, creator, collaborators, isCreatorAnonymous } = people;
  const all = [
    { ...creator, isAnonymous: isCreatorAnonymous ?? creator?.isAnonymous } as IAgent,
    ...(collaborators ?? []),
  ];
  const hidesUser = itemType === ITEM_TYPE_ENUM.DISCUSSION && all.length > 1;
  return hidesUser ? all.filter(({ isrl }) => !isrlUtils.isEqual(isrl, userIsrl)) : all;
};

export const hasAnonymousCreator = ({ isCreatorAnonymous, creator }: FeedItem) =>
  Boolean(isCreatorAnonymous) || !creator?.id || creator.id < 0 || !creator.fullName;
