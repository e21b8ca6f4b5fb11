import { createAction } from '@reduxjs/toolkit';
import type { ChatItemReaction } from '@/models/reaction';
import { chatActionTypes as types } from './actionTypes';

type OfItem = Pick<ChatItemReaction, 'chatItemId'> & { chatUuid: string };

/** With `clientGeneratedId` it takes the place of the reaction that was shown ahead of the service's word. */
export const reactionAdded = createAction<
  OfItem & { chatItemReaction: ChatItemReaction; clientGeneratedId?: string | null }
>(types.ADD_CHAT_ITEM_REACTION.SUCCESS);

export const reactionChanged = createAction<ChatItemReaction & OfItem>(
  types.UPDATE_CHAT_ITEM_REACTION.SUCCESS,
);

export const reactionRemoved = createAction<
  OfItem & { chatItemReactionId?: number | null; chatItemReactionClientGeneratedId?: string | null }
>(types.DELETE_CHAT_ITEM_REACTION.SUCCESS);

export const isReaction =
  (id?: number | null, clientGeneratedId?: string | null) =>
  (reaction: ChatItemReaction): boolean =>
    Boolean(
      (id && reaction.id === id) || (clientGeneratedId && reaction.clientGeneratedId === clientGeneratedId),
    );
