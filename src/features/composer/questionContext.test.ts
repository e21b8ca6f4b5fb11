/*
 * Checks which items suggestContext puts before a question, and how often useSelection replaces
 * the chosen context as messages come in. Both tests share one small chat: a list of items, nodes
 * made from them, and lookups that search those nodes. The first test compares ids in order, while
 * the second renders the hook again and again and counts calls of setMultiselectedChatItems.
 */
import { renderHook } from '@testing-library/react';
import { InstructionType } from '@/base/enums';
import type { ChatItemNode } from '@/features/chatItems/chatNode';
import { ChatItem } from '@/models/chatItem';
import { type ChatLookups, suggestContext } from './questionContext';
import type { ChatInputProps } from './types';
import { useSelection } from './useSelection';
import type { Writing } from './useWriting';

/**
 * Item 3 is the one that must drop out as not written by people. Question 7 names 4 twice and 99,
 * which no node has, so one 4 is left.
 */
const items = [
  { id: 1 },
  { id: 2 },
  { id: 3, chatItemType: 'B' },
  { id: 4 },
  {
    id: 7,
    instructionMessages: [
      { instructionType: InstructionType.SHOW_QUESTION, data: { selectedChatItemIds: [4, 99, 4] } },
    ],
  },
].map((item) => ChatItem.fromJS(item));
items.push({ ...ChatItem.fromJS({ id: 8 }), contentType: 'SYNTHESIS' });

/**
 * The place in the list serves as sortDate, so list order is time order.
 */
const nodes = items.map((data, sortDate) => ({ data, sortDate }) as unknown as ChatItemNode);
const chat: ChatLookups = {
  getNodeForChatItemId: ({ chatItemId }) => nodes.find(({ data }) => data.id === chatItemId),
  getNodeForChatItemClientId: ({ chatItemClientId }) =>
    nodes.find(({ data }) => data.clientGeneratedId === chatItemClientId),
  getThreadSiblingsForChatItem: () => nodes,
};

it.each([
  ['a message is what people wrote up to it', 4, [1, 2, 4]],
  ['a question is its own, as far as it is loaded', 7, [4, 7]],
  ['a synthesis is that of its question', 8, [4, 7, 8]],
])('the context of %s', (_, target, expected) => {
  const context = suggestContext(items.find(({ id }) => id === target) ?? {}, chat);
  expect(context.map(({ id }) => id)).toEqual(expected);
});

// Context 1, 2 is what message 2 suggests, so the move to 4 replaces it. Context 1, 4 lacks the
// suggested 2, counts as the user's own, and survives the move to 7.
it('a context that the user has changed outlasts a message that becomes the one to answer', () => {
  const setMultiselectedChatItems = vi.fn();
  const body = { setMultiselectedChatItems, setIsMultiselecting() {} };
  const handles = { chatRef: { current: chat }, chatBodyRef: { current: body } };
  const select = (target: number, ...context: number[]) => ({
    ...(handles as unknown as ChatInputProps),
    newestMessage: items.find(({ id }) => id === target),
    chatItemsSelected: [target, ...context].map((wanted, place) => ({
      item: items.find(({ id }) => id === wanted) ?? {},
      reason: place === 0 ? ('REPLY_AUTO' as const) : ('MULTISELECT' as const),
    })),
  });
  const held = { chatItemContentType: 'QUESTION' };
  const asking = { held, heldRef: { current: held }, askedAbout: {} } as unknown as Writing;
  const { rerender } = renderHook((props) => useSelection(props, asking), { initialProps: select(2) });
  rerender(select(4, 1, 2));
  expect(setMultiselectedChatItems).toHaveBeenCalledTimes(2);
  rerender(select(4, 1, 4));
  rerender(select(7, 1, 4));
  expect(setMultiselectedChatItems).toHaveBeenCalledTimes(2);
  // Its card was closed before the next one came.
  rerender({ ...select(7), chatItemsSelected: [] });
  rerender(select(8));
  expect(setMultiselectedChatItems).toHaveBeenCalledTimes(3);
});
