/*
 * Runs two people's devices against a test service while answers are lost, sockets drop and
 * devices go offline or restart, then compares both with a device that joins afterwards. Each
 * device loads its own set of app modules, so the two share no store and meet only through the
 * service. One seeded number sequence chooses messages, mishaps and slow answers. The mocked
 * settings and the stubbed fetch must be in place before the first device starts.
 */
import type { ChatItem as Item } from '@/models/chatItem';
import { startConditions, under } from '../../../service/testConditions';
import { startTestService } from '../../../service/testing';
import type { ChatSession, Surroundings } from './session';

/**
 * The mock below is lifted above ordinary declarations, so what it refers to has to be hoisted as
 * well.
 */
const place = vi.hoisted(() => ({ root: '' }));
vi.mock('@/base/settings', async (original) => ({
  ...(await original<object>()),
  // A getter, because the address is known only once the service has started.
  get CVN_SOCKET_ROOT_URL() {
    return place.root;
  },
}));

const MESSAGES = 500;
const service = await startTestService();
place.root = service.url;
afterAll(() => service.close());

let seed = 11;
const below = (limit: number) => {
  // The same seed gives the same sequence: 11 becomes 530981, so a first call with limit 4 gives
  // 1. The product stays far below 2 ** 53, so nothing is rounded. Fetches draw from the sequence
  // too, so their timing decides which caller gets which number.
  seed = (seed * 48271) % 2147483647;
  return seed % limit;
};

/** By login token. */
const offline = new Set<unknown>();
startConditions();
/**
 * Kept before the stub takes its place, or the stub would call itself.
 */
const send = fetch;
vi.stubGlobal('fetch', async (url: string, options?: RequestInit) => {
  // Rejects as fetch does without a network, before the service has heard of the call.
  if (offline.has(new Headers(options?.headers).get('Auth-Token'))) throw new TypeError('Failed to fetch');
  const answer = await send(url.replace(window.location.origin, service.url), options);
  // Some answers take so long that the socket has told of later changes by then.
  if (below(4) === 0) await new Promise((resolve) => setTimeout(resolve, 100));
  return answer;
});

/** A device has modules of its own: its store, its socket and its encrypted store. */
const startStore = async (userId: number, token: string, chatUuid: string, kept = '{}') => {
  // Must come before the imports: only what is loaded after it belongs to this device alone.
  vi.resetModules();
  const { startStore } = await import('@/app/store');
  const { laterWatchers } = await import('@/app/laterWatchers');
  const { DateTime } = await import('@/base/dateTime');
  const { STORAGE_KEYS, storage } = await import('@/base/storage');
  const { chatActions } = await import('@/domain/chats/actions');
  const { ChatTransform } = await import('@/domain/chats/transform');
  const { BASE_FEATURE_FLAGS: flags } = await import('@/domain/myUser/featureFlags');
  const { myUserActions } = await import('@/domain/myUser/actions');
  const { ChatItem } = await import('@/models/chatItem');
  const { RESTORE_SLICES } = await import('@/runtime/persistence/actions');
  const { connectSocket, disconnectSocket } = await import('@/runtime/socket/actions');
  const { socketTiming } = await import('@/runtime/socket/timing');
  const { followChat } = await import('./following');
  const { createChatSession } = await import('./session');
  const { resend } = await import('./submitting');
  Object.assign(socketTiming, { receiverSetup: 10, lossPause: 20, roomPatience: 300 });

  storage.setString(STORAGE_KEYS.AUTH_TOKEN, token);
  const { store, restored } = startStore(Promise.resolve(laterWatchers));
  await restored;
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(myUserActions.getUser({ alwaysCallback }));
  });
  // The default '{}' gives no entries, so a new device starts with an empty chat slice, while a
  // restarted one takes up what its `close` returned.
  const entries = Object.entries(JSON.parse(kept)).map(([key, form]) => [
    key,
    ChatTransform.fromStored(form, key),
  ]);
  store.dispatch({
    type: RESTORE_SLICES,
    payload: { CHATS: ChatTransform.sliceOf(Object.fromEntries(entries)) },
  });
  const surroundings = { host: {}, flags, workspace: { setErrors() {} } } as unknown as Surroundings;
  // Without a body, `resend` takes a failed item for out of view and goes on to the warning,
  // unless the item was deleted.
  const refs = { surroundings: { current: surroundings }, body: { current: null }, input: { current: null } };
  const session: ChatSession = createChatSession({ store, chatUuid, ...refs });
  const stop = followChat(session);
  store.dispatch(connectSocket());
  store.dispatch(chatActions.joinRoom(chatUuid));

  const rows = () => session.state.get().rows;
  return {
    rows,
    write(message: string, siblingChatItem?: Item) {
      const now = new DateTime();
      const newChatItem = ChatItem.fromJS({ message, chatUuid, createdAt: now, updatedAt: now });
      store.dispatch(chatActions.createThreadedChatItem({ chatUuid, newChatItem, siblingChatItem }));
    },
    /** Puts a reaction to the item, or takes it back. */
    react({ id = 0, reactions }: Item) {
      const own = reactions?.find(({ createdByIsrl }) => createdByIsrl?.objectId === userId);
      store.dispatch(
        own
          ? chatActions.deleteReaction(own.id, id, chatUuid, own.clientGeneratedId)
          : chatActions.addReaction(id, chatUuid, '👍'),
      );
    },
    edit({ id: itemId = 0, message, createdByIsrl }: Item) {
      // People edit only their own messages. Each edit adds one more mark, so a device that missed
      // an edit differs from the others in its text.
      if (createdByIsrl?.objectId !== userId) return;
      store.dispatch(chatActions.updateChatItem({ chatUuid, itemId, data: { message: `${message}!` } }));
    },
    resendFailed() {
      for (const row of rows()) if (row.status === 'FAILED') resend(session, row);
    },
    /** Gives what the device keeps. */
    close() {
      // Taken before the room is left and the socket closed, so that nothing those do to the store
      // gets into what is kept.
      const forms = Object.entries(ChatTransform.entriesOf(store.getState().CHATS ?? {})).map(
        ([key, entry]) => [key, ChatTransform.toStored(entry, key)],
      );
      stop();
      store.dispatch(chatActions.leaveRoom(chatUuid));
      store.dispatch(disconnectSocket());
      return JSON.stringify(Object.fromEntries(forms));
    },
  };
};

const startDevice = (clockError: number, ...device: Parameters<typeof startStore>) =>
  under({ clockError, callTime: 0 }, () => startStore(...device));

const outline = (rows: readonly Item[]) =>
  rows.map(({ id, parentId, message, reactions = [] }) => {
    // Reactions that are empty or have no author id are left out.
    const authors = reactions?.flatMap(
      ({ reaction, createdByIsrl }) => (reaction && createdByIsrl?.objectId) || [],
    );
    // Sorted, since reactions may stand in a different order on each device. The default sort
    // compares text, so 7 and 12 give "12,7".
    return `${id} ${parentId ?? '-'} ${message} ${authors?.sort()}`;
  });

// The first value ends the test's name; the others are the clock errors of the two people.
test.each([
  ['', 0, 0],
  [' on devices whose clocks differ', 600_000, -5000],
])(
  'through drops, lost answers, offline spells and restarts nothing is lost and nothing stands twice%s',
  async (_, ...clockErrors) => {
    const members = [{ user_id: 12, role: 'COL' }];
    const { chat_uuid } = await service.control('POST', 'cases', {
      title: 'Ward',
      item_type: 'D',
      creator_id: 7,
      members,
    });
    const join = async (id: number, clockError = 0) => {
      const token = await service.signIn({ id });
      return { id, token, clockError, device: await startDevice(clockError, id, token, chat_uuid) };
    };
    const people = [await join(7, clockErrors[0]), await join(12, clockErrors[1])] as const;
    for (let number = 0; number < MESSAGES; number += 1) {
      const person = people[below(2) as 0 | 1];
      // About half the messages answer one of the first four rows. While there are fewer rows the
      // index may miss, and the message then goes out without a sibling.
      person.device.write(`Message ${number}`, below(2) ? person.device.rows()[below(4)] : undefined);
      const row = person.device.rows()[below(6)];
      // A row without an id has nothing yet that the service could be asked to change.
      if (row?.id && below(2)) person.device[below(2) ? 'react' : 'edit'](row);
      // Out of 100 values, 8 lose an answer, 3 drop the socket, 3 go offline, 12 come back, 4
      // resend and 1 restarts the device; from 31 on nothing happens. In a restart, `close` runs
      // as an argument, so the old device has stopped before the new one starts.
      const mishap = below(100);
      const call = ['POST /api/v2', 'POST /api/v2/messages', 'PUT /api/v2'][below(3)];
      if (mishap < 8) await service.control('POST', 'fault', { match: call ?? '', lose_answer: true });
      else if (mishap < 11) await service.control('POST', 'socket', { do: 'drop', user_id: person.id });
      else if (mishap < 14) offline.add(person.token);
      else if (mishap < 26) offline.delete(person.token);
      else if (mishap < 30) person.device.resendFailed();
      else if (mishap === 30)
        person.device = await startDevice(
          person.clockError,
          person.id,
          person.token,
          chat_uuid,
          person.device.close(),
        );
      await new Promise((resolve) => setTimeout(resolve, 3));
    }
    // Whoever stayed offline could never send the rest, and the wait below would run out.
    offline.clear();
    await service.control('POST', 'fault');

    // Waits at most 200 * 500 = 100,000 ms, half of what the whole test is allowed.
    await vi.waitFor(
      () => {
        // Repeated at each try, as a resent message may fail again. The exact length catches lost
        // rows as well as doubled ones.
        for (const { device } of people) device.resendFailed();
        for (const { device } of people) expect(device.rows().filter(({ id }) => id)).toHaveLength(MESSAGES);
      },
      // Each goes after the one before.
      { interval: 200, timeout: 200 * MESSAGES },
    );
    // Starts with nothing kept, so its rows can come only from the service and serve as the
    // measure for the others.
    const newcomer = await join(7);
    await vi.waitFor(
      () => {
        const truth = newcomer.device.rows();
        // Edits only append to the numbered texts, so they stay distinct and a doubled message
        // would lower this count.
        expect(new Set(truth.map(({ message }) => message)).size).toBe(MESSAGES);
        for (const { device } of people) expect(outline(device.rows())).toEqual(outline(truth));
      },
      { interval: 200 },
    );
    for (const { device } of [...people, newcomer]) device.close();
  },
  400 * MESSAGES,
);
