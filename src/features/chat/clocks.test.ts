// Two people in one chat, whose clocks are wrong in opposite directions. Each device has modules of its own.
import { isrlUtils } from '@/models/isrl';
import { startConditions, under } from '../../../service/testConditions';
import { startTestService } from '../../../service/testing';
import type { BodyHandle } from './chatViewProps';
import type { Surroundings } from './session';

// The service runs before any phone starts, because signing in and creating cases both go through
// it.
startConditions();
const service = await startTestService();
// Set before startPhone imports the app's modules, so that one which reads the address while it
// loads already finds this service.
vi.stubEnv('EXPO_PUBLIC_ROOT_URL', service.url);
afterAll(() => service.close());

const MAYA = 7;
const KOFI = 12;

/** A list that stands at its newest message, so that the composer follows the conversation. */
const newestInView = new Proxy({} as BodyHandle, {
  // Whatever property is read gives a function, so the chat can call any list operation. That
  // function gives true for isItemIndexViewable and false for the rest.
  get: (_, operation) => () => operation === 'isItemIndexViewable',
});

/**
 * Builds one person's device on its own copy of the app and gives the operations the tests use on
 * it. They share itemIsrl, chatUuid and session through the closure, so open comes first: until
 * then session is undefined, and write or shows would throw.
 */
const startPhone = async (userId: number) => {
  // The imports below must follow this and be dynamic, or the phones would share one store handle.
  // The registry is common to the whole test, so two calls of startPhone must not overlap.
  vi.resetModules();
  const { startDevice } = await import('../../../service/testDevice');
  const { chatActions } = await import('@/domain/chats/actions');
  const { inboxActions } = await import('@/domain/inbox/actions');
  const { inboxSelectors } = await import('@/domain/inbox/selectors');
  const { BASE_FEATURE_FLAGS: flags } = await import('@/domain/myUser/featureFlags');
  const { myUserSelectors } = await import('@/domain/myUser/selectors');
  const { createOrUpdateChatItem } = await import('@/features/composer/createOrUpdateChatItem');
  const { StoreSingletons } = await import('@/runtime/store/handles');
  const { followChat } = await import('./following');
  const { interact } = await import('./interacting');
  const { createChatSession } = await import('./session');
  const { isChatItemUnread, readingTimeOf } = await import('./unread');

  const device = await startDevice(await service.signIn({ id: userId }));
  const userIsrl = device.read(myUserSelectors.isrl);
  let itemIsrl = isrlUtils.fromString('');
  let chatUuid = '';
  let session: ReturnType<typeof createChatSession>;
  let stopFollowing = () => {};

  // The session holds its newest row first, while the tests compare from the oldest on. The copy
  // is needed because reverse works in place and would turn the session's own rows round.
  const rows = () => [...session.state.get().rows].reverse();
  const find = (message: string) => rows().find((row) => row.message === message);
  // Makes a new session each time, so what an earlier one showed has to come back from the store
  // or the service.
  const enter = () => {
    const surroundings = {
      host: { contextIsrl: itemIsrl },
      // Each message goes half an hour after it was written.
      flags: { ...flags, CHAT_ITEM_AUTO_ARCHIVE: true },
      userIsrl,
      workspace: { setErrors() {} },
    };
    session = createChatSession({
      store: StoreSingletons.store as NonNullable<typeof StoreSingletons.store>,
      chatUuid,
      surroundings: { current: surroundings as unknown as Surroundings },
      body: { current: newestInView },
      input: { current: null },
    });
    stopFollowing = followChat(session);
    device.dispatch(chatActions.joinRoom(chatUuid));
    return device.ask((callbacks) => inboxActions.getInboxItemInteraction({ itemIsrl, ...callbacks }));
  };
  const leave = () => {
    stopFollowing();
    device.dispatch(chatActions.leaveRoom(chatUuid));
    return device.ask((callbacks) =>
      inboxActions.putInboxItemIsRead({ itemIsrls: [itemIsrl], isRead: true, ...callbacks }),
    );
  };

  return {
    open(made: { isrl: string; chat_uuid: string }) {
      itemIsrl = isrlUtils.fromString(made.isrl);
      chatUuid = made.chat_uuid;
      return enter();
    },
    enter,
    leave,
    // The chat is left first, so that no subscription of the old session is still active while the
    // device reloads.
    async reload() {
      await leave();
      await device.reload();
      await enter();
    },
    close: () => device.close(),
    // Takes the path of a real message: the composer's function builds the item and interact
    // submits it. Nothing is awaited, so several writes in a row can be under way together.
    write(message: string) {
      const chatItem = createOrUpdateChatItem({ message, media: {}, chatUuid, userIsrl });
      interact(session, { interactionType: 'SUBMIT', chatItem });
    },
    // Finds the item by its text and takes the oldest match, so the texts within a story must
    // differ.
    archive: (message: string) =>
      device.ask((callbacks) =>
        chatActions.archiveChatItem({ chatUuid, chatItem: find(message), ...callbacks }),
      ),
    readAll: () =>
      device.dispatch(
        inboxActions.setInboxItemLastReadAt({ itemIsrl, readAt: readingTimeOf(rows(), userIsrl) }),
      ),
    /** The numbers of what each has written, thread by thread: on a slow line two people begin one each. */
    numbers() {
      // A row "1 writes 17" adds 17 to the run of writer 1 under that row's parentId. Runs keep
      // the order of the list, so a message shown too early stands out as a number out of order.
      const runs: Record<string, number[]> = {};
      for (const { message, parentId } of rows()) {
        const [who, , number] = message?.split(' ') ?? [];
        const run = `${who} in ${parentId}`;
        runs[run] = [...(runs[run] ?? []), Number(number)];
      }
      return Object.values(runs);
    },
    shows: () => ({
      messages: rows().map(({ message }) => message),
      unread: rows()
        .filter((chatItem) =>
          isChatItemUnread({
            chatItem,
            userIsrl,
            inboxLastReadAt: device.read(inboxSelectors.itemLastReadAt, { itemIsrl }),
          }),
        )
        .map(({ message }) => message),
    }),
  };
};

type Phone = Awaited<ReturnType<typeof startPhone>>;

const expectShown = (phone: Phone, messages: string[], unread: string[] = []) =>
  vi.waitFor(() => expect(phone.shows()).toEqual({ messages, unread }));

/**
 * Plays one conversation in a case of its own: reading along, missing messages while away,
 * archiving, answering, and loading everything anew. Each step waits until the lists show it,
 * since the next one builds on that state.
 */
const story = async (maya: Phone, kofi: Phone) => {
  const made = await service.control('POST', 'cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: MAYA,
    members: [{ user_id: KOFI, role: 'COL' }],
    talk: [{ by: MAYA, text: 'Round at 9' }],
  });
  await Promise.all([maya.open(made), kofi.open(made)]);
  await expectShown(maya, ['Round at 9']);
  for (const message of ['Potassium is 5.9', 'ECG is fine']) kofi.write(message);
  const read = ['Round at 9', 'Potassium is 5.9', 'ECG is fine'];
  // Compares the messages alone: whether they count as unread while Maya looks on is left open
  // until readAll.
  await vi.waitFor(() => expect(maya.shows().messages).toEqual(read));
  maya.readAll();

  await maya.leave();
  const missed = ['Wrong patient', 'STOP the spironolactone'];
  for (const message of missed) kofi.write(message);
  // Both messages must stand in Kofi's list before Maya returns; she is then expected to find
  // exactly these two unread.
  await vi.waitFor(() => expect(kofi.shows().messages).toEqual([...read, ...missed]));
  await maya.enter();
  await expectShown(maya, [...read, ...missed], missed);

  expect(await kofi.archive('Wrong patient')).toHaveProperty('success');
  const left = [...read, 'STOP the spironolactone'];
  await expectShown(maya, left, ['STOP the spironolactone']);
  maya.readAll();
  await expectShown(maya, left);

  const orders = ['Bed 4: stop heparin', 'Bed 7: give heparin', 'Dose 5000 units'];
  for (const message of orders) maya.write(message);
  const all = [...left, ...orders];
  await expectShown(maya, all);
  await vi.waitFor(() => expect(kofi.shows().messages).toEqual(all));
  kofi.readAll();
  await Promise.all([maya.reload(), kofi.reload()]);
  await Promise.all([expectShown(maya, all), expectShown(kofi, all)]);
  await Promise.all([maya.leave(), kofi.leave()]);
};

const MESSAGES = 60;
const LONGEST_CALL = 300;
const MINUTE = 60_000;
/**
 * With 360 minutes, one phone is six hours ahead and the other six behind, twelve hours apart.
 * Sorting by the devices' clocks would then put Kofi's answers before the messages they follow.
 * The pair with 0 is the plain case.
 */
const ERRORS = [0, 5000, 10 * MINUTE, 360 * MINUTE];
/**
 * Keeps the very condition objects the phones were started under, so that a test can change
 * callTime on a running phone.
 */
const pairs: { conditions: { callTime: number }[]; phones: [Phone, Phone] }[] = [];

// Without a limit, as each phone loads the whole app anew.
beforeAll(async () => {
  for (const error of ERRORS) {
    const ahead = { clockError: error, callTime: 0 };
    const behind = { clockError: -error, callTime: 0 };
    const phones: [Phone, Phone] = [
      await under(ahead, () => startPhone(MAYA)),
      await under(behind, () => startPhone(KOFI)),
    ];
    pairs.push({ conditions: [ahead, behind], phones });
  }
}, Infinity);
afterAll(async () => {
  for (const { phones } of pairs) for (const phone of phones) await phone.close();
});

test.each([0, 2000, 4000])(
  'both see the same in the order of writing, whatever their clocks show, when calls take %i ms',
  async (callTime) => {
    // The four pairs play at the same time as the same two users. They do not mix, because each
    // story creates its own case.
    await Promise.all(
      pairs.map(({ conditions, phones }) => {
        for (const one of conditions) one.callTime = callTime;
        return story(...phones);
      }),
    );
  },
  240_000,
);

test('of two who write at once, everybody reads what each has written in its order', async () => {
  const made = await service.control('POST', 'cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: MAYA,
    members: [{ user_id: KOFI, role: 'COL' }],
  });
  const [{ conditions, phones }] = pairs as [(typeof pairs)[number]];
  await Promise.all(phones.map((phone) => phone.open(made)));
  let seed = 5;
  const below = (limit: number) => {
    // A seeded generator, so each run draws the same numbers. From 5 the first seed is 241355,
    // which is odd, so Kofi writes first; the next draw gives his call 270 ms. The product stays
    // below 2^53 and is therefore exact.
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
  for (let number = 0; number < MESSAGES; number += 1) {
    const who = below(2);
    const line = conditions[who];
    if (line) line.callTime = below(LONGEST_CALL);
    phones[who]?.write(`${who} writes ${number}`);
    // Pauses of 0 to 149 ms against calls of up to 299 ms make many calls overlap.
    await new Promise((resolve) => setTimeout(resolve, below(LONGEST_CALL / 2)));
  }
  const readsAll = (phone: Phone) =>
    vi.waitFor(() => {
      const runs = phone.numbers();
      expect(runs.flat()).toHaveLength(MESSAGES);
      // Only the order within a run is checked; how the two writers interleave is left open. The
      // comparison is numeric, as the default sort would put 10 before 9.
      expect(runs).toEqual(runs.map((run) => [...run].sort((one, other) => one - other)));
    });
  for (const phone of phones) await readsAll(phone);
  for (const phone of phones) {
    await phone.reload();
    await readsAll(phone);
    await phone.leave();
  }
}, 240_000);
