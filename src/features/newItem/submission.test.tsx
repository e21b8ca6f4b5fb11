/*
 * Checks that a message for a conversation that is already found reaches the service, although its
 * chat is loaded only after the submit. `compose` renders `useSubmission` without a screen and
 * hands it the addressing, exits and draft as plain objects. The test then plays the part of the
 * screen that opens, by loading the chat itself.
 */
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { chatActions } from '@/domain/chats/actions';
import { createOrUpdateChatItem } from '@/features/composer/createOrUpdateChatItem';
import { type Agent, createAgentIsrl } from '@/models/agent';
import { getChatUuidsFromItemStructure, Item } from '@/models/item';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { type Addressing, startAddressing } from './addressing';
import { getOrCreateItemWithProgress } from './itemCalls';
import type { Exits } from './useExits';
import { useSubmission } from './useSubmission';

const service = await serveApp();

/**
 * `to` overrides a fresh addressing. The exits are cast, so a test has to supply each one that its
 * path calls; a missing one would throw.
 */
const compose = (
  store: Awaited<ReturnType<typeof startSignedIn>>,
  to: Partial<Addressing>,
  exits: Partial<Exits>,
) =>
  renderHook(
    () =>
      useSubmission({
        addressing: { current: { ...startAddressing(), ...to } },
        exits: exits as Exits,
        isSharing: false,
        draft: { uuid: 'draft-1', message: '', leave: () => {} },
        typedTitle: () => undefined,
      }),
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  ).result;

test('a message that was sent before its conversation showed is posted, though that has been found since', async () => {
  const store = await startSignedIn(service);
  const recipients = [{ id: 41, isrl: createAgentIsrl(0, 41) } as Agent];
  // Creates the conversation beforehand, so that its `itemIsrl` can be given to the hook as
  // already found.
  const item = await getOrCreateItemWithProgress(store.dispatch, { recipients, createIfNone: true });
  const itemIsrl = Item.isrl(item);
  const enter = vi.fn();
  const result = compose(
    store,
    { recipients, itemIsrl },
    { isHere: () => true, isInFront: () => true, enter },
  );
  const message = { message: 'Are you there?', media: {}, chatItemContentType: 'MESSAGE' } as const;
  // Awaiting `act` lets the submit finish and its state updates be applied before the exit is
  // checked.
  await act(() => result.current.submit(createOrUpdateChatItem(message)));
  expect(enter).toHaveBeenCalledWith(itemIsrl, expect.anything());
  // The case screen that opens loads the chat.
  const [chatUuid = ''] = getChatUuidsFromItemStructure(item);
  store.dispatch(chatActions.initializeChat({ chatUuid }));
  // Asks the service's own log, not the store, so only a request that has arrived counts. Log
  // entries may lack a method or path, hence the optional chaining.
  const isPosted = async () =>
    (await service.control('GET', 'log')).some(({ method, path }: { method?: string; path?: string }) =>
      Boolean(method === 'POST' && path?.endsWith('/messages')),
    );
  await expect.poll(isPosted).toBe(true);
});
