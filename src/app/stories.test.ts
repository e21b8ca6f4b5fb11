// Several people, or one person's devices, in one case. Each story has a change of mind in its middle, and ends with
// what everybody sees, live and after a new start of the app.
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { caseActions, createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { goalActions, impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet, goalSelectors } from '@/domain/economy/selectors';
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { insightActions, insightReportActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { offerSelectors } from '@/domain/offers/selectors';
import { orderActions } from '@/domain/orders/actions';
import { packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { caseSummaryActions, solveActions } from '@/domain/solving/actions';
import { solveStep, storedAnswer } from '@/domain/solving/selectors';
import { createAgentIsrl } from '@/models/agent';
import type { QuestionInsight } from '@/models/contextInsight';
import { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { MergeVote } from '@/models/mergeVote';
import type { Question } from '@/models/question';
import { User } from '@/models/user';
import { onFailure } from '@/runtime/callbacks';
import { balanceOf } from '../../service/areas/economy/ledger';
import { isrlText } from '../../service/isrl';
import type { JsonRecord } from '../../service/shape';
import type { Device } from '../../service/testDevice';
import { startTestService } from '../../service/testing';

/**
 * Plays stories against one running test service: a story makes its case there, starts one or more
 * signed-in devices, sends app actions through them and reads the result with the app's selectors.
 * The service is shared by all the tests and reset before each, while the devices of a story are
 * closed after it. Actions go through `ask`, which resolves with what the callback brought, or
 * through `dispatch`, whose effect must be waited for. Since a change made on one device reaches
 * another in its own time, checks across devices are repeated with `vi.waitFor` until they hold.
 */
const service = await startTestService();
// The address is known once the service runs, and it is set before `deviceOf` imports the modules
// of the first device, so that modules which read it while loading find it.
vi.stubEnv('EXPO_PUBLIC_ROOT_URL', service.url);
afterAll(() => service.close());

/** Modules are loaded once for each device, and serve story after story. */
const shelf: typeof import('../../service/testDevice')[] = [];
/**
 * The devices of the running story in the order of their start. Its length is also the index of
 * the next place on the shelf, so once it is emptied the next story takes up the loaded modules
 * from place 0.
 */
const inUse: Device[] = [];

/**
 * Signs the user in and starts a device on the next free place. Two devices may belong to the same
 * user, as the place and not the user decides which modules they get. Calls must be awaited one
 * after the other: the place is read before the first `await` and is taken only by the `push` at
 * the end, so two calls at once would get the same one.
 */
const deviceOf = async (userId: number): Promise<Device> => {
  const place = inUse.length;
  if (!shelf[place]) {
    // Without this the import would hand back the modules of the place before, and two devices
    // would share whatever state those modules hold. It also parts the devices from the copies
    // that this file imported at its top.
    vi.resetModules();
    shelf[place] = await import('../../service/testDevice');
  }
  const device = await shelf[place].startDevice(await service.signIn({ id: userId }));
  inUse.push(device);
  return device;
};

beforeEach(() => service.control('POST', 'reset'));
afterEach(async () => {
  // `splice(0)` returns the devices and empties the list in the same step, so the next story
  // starts at place 0 even when a `close` throws.
  for (const device of inUse.splice(0)) await device.close();
});

/**
 * How a story ends: everybody sees what the service holds, first as their app stands, and then after a new start of it,
 * after which `back` leads to where they were.
 */
const allSee = async (
  devices: Device[],
  sees: (device: Device) => unknown,
  back?: (device: Device) => unknown,
) => {
  // `sees` has to throw as long as its expectation fails, since that is what makes `waitFor` try
  // again. This round ends for all devices before the first one restarts, so a new start can't
  // hide an update that did not arrive live.
  for (const device of devices) await vi.waitFor(() => sees(device));
  // All devices start anew before any of them is checked again, so the last round also covers what
  // the return of one does to the others. Without `back`, a device must show the expected state
  // from its new start alone.
  for (const device of devices) {
    await device.reload();
    await back?.(device);
  }
  for (const device of devices) await vi.waitFor(() => sees(device));
};

/** Seeded professionals. */
const MAYA = 7;
const KOFI = 12;
const HANNA = 40;

/**
 * Given fields replace the defaults as a whole and are not merged with them: `questions: []` makes
 * a case without a question, while leaving `questions` out gives it 'Diagnosis?'.
 */
const makeCase = async (fields: JsonRecord = {}) => {
  const made: Record<'uuid' | 'isrl' | 'chat_uuid' | 'note_uuid', string> = await service.control(
    'POST',
    'cases',
    { title: 'Chest pain', findings: ['A rub', 'Fever'], questions: [{ title: 'Diagnosis?' }], ...fields },
  );
  // Actions and selectors take the parsed form. The string in `isrl` is kept beside it for
  // `hasJoined`, for paths and for control calls.
  return { ...made, itemIsrl: isrlUtils.fromString(made.isrl) };
};
type Made = Awaited<ReturnType<typeof makeCase>>;

/**
 * A refused visit does not throw. `ask` resolves with an object that has `success` or `failure`,
 * so a story that cares must look at the result.
 */
const visit = (device: Device, { itemIsrl, uuid }: Made, refreshData = true) =>
  device.ask((callbacks) => caseActions.enterCase({ itemIsrl, sagasUuid: uuid, refreshData, ...callbacks }));
/**
 * Undefined as long as the device has no memberships for the case, which fails the expectations
 * below and lets `waitFor` go on.
 */
const membersOn = (device: Device, { itemIsrl }: Made) =>
  device.read(itemSettingSelectors.itemMemberships, { itemIsrl })?.map(({ memberId }) => memberId);
/**
 * The whole error state as text, so that a message is found wherever it stands in it. `null`
 * stands in for a missing state because `JSON.stringify(undefined)` is no string and `toContain`
 * could not search it. Quotes and line breaks in a message appear escaped here.
 */
const dialogOn = (device: Device) => device.read((state) => JSON.stringify(state.ERROR ?? null));

/** As its workspace does, which hears what is new in it. */
const enterToTalk = async (device: Device, user_id: number, made: Made) => {
  // The case is entered before its chat is opened, and each step is awaited.
  const { itemIsrl, uuid: sagasUuid, chat_uuid: chatUuid } = made;
  await device.ask((callbacks) =>
    createCaseActions.enterCreateCase({ itemIsrl, sagasUuid, refreshData: true, ...callbacks }),
  );
  await device.ask((callbacks) => chatActions.initializeChat({ chatUuid, ...callbacks }));
  // Opening the chat is not enough for live updates, so this waits until the service has logged
  // the join. Otherwise the story could send something before this person is in the room. The
  // entry is matched by user and not by device, so `user_id` must be the one the device was
  // started for.
  await vi.waitFor(async () =>
    expect(await service.control('GET', 'log')).toContainEqual(
      expect.objectContaining({ event: 'chat/join_chat_v2', user_id }),
    ),
  );
};

test('whoever was removed and is invited again comes in without a word about rights', async () => {
  const made = await makeCase({ item_type: 'CC', status: 'DR', creator_id: KOFI });
  const { itemIsrl, uuid } = made;
  const [kofi, maya] = [await deviceOf(KOFI), await deviceOf(MAYA)];
  // A function, because the very same invitation is sent twice, before and after the removal.
  const invite = () =>
    kofi.ask((callbacks) =>
      itemMembershipActions.inviteMembers({
        itemIsrl,
        invitedMembers: [User.fromJS({ id: MAYA, isrl: isrlText('user', MAYA) })],
        role: 'COL',
        ...callbacks,
      }),
    );
  await visit(kofi, made);
  await invite();
  // The first visit must succeed, so that the refusal further down can be put down to the removal
  // alone.
  expect(await visit(maya, made)).toHaveProperty('success');

  // This action takes its callbacks by position, so they are unpacked here instead of being spread
  // into one object as elsewhere.
  await kofi.ask(({ successCallback, failureCallback, alwaysCallback }) =>
    itemMembershipActions.deleteItemMemberships(
      [createAgentIsrl(0, MAYA)],
      uuid,
      128,
      successCallback,
      onFailure(failureCallback),
      alwaysCallback,
    ),
  );
  // The outcome shows in the error state, which is read next, and so the result of the visit is
  // left unread.
  await visit(maya, made);
  expect(dialogOn(maya)).toContain('Case permission error');

  await invite();
  await maya.reload();
  // As the screen does that shows a case it knows: without asking for all of it anew.
  expect(await visit(maya, made, false)).toHaveProperty('success');
  // Checked once, without waiting, because the visit has already ended. `allSee` looks again, live
  // and after a new start.
  expect(dialogOn(maya)).not.toContain('Case permission error');
  await allSee(
    [kofi, maya],
    (device) => {
      expect(dialogOn(device)).not.toContain('Case permission error');
      expect(membersOn(device, made)).toEqual(expect.arrayContaining([KOFI, MAYA]));
    },
    (device) => visit(device, made),
  );
});

const enterToSolve = (device: Device, { itemIsrl, uuid }: Made) =>
  device.ask((callbacks) => solveActions.enterSolveCase({ itemIsrl, sagasUuid: uuid, ...callbacks }));
/**
 * Apart from entering, so that a story can let something happen in between, such as an offer
 * running out.
 */
const begin = (device: Device, { itemIsrl }: Made) =>
  device.ask((callbacks) => solveActions.startSolveCase({ itemIsrl, ...callbacks }));

const sumUp = (device: Device, { itemIsrl, uuid }: Made) =>
  device.ask((callbacks) =>
    caseSummaryActions.enterCaseSummary({ itemIsrl, sagasUuid: uuid, refreshData: true, ...callbacks }),
  );

/**
 * The device's own record of its answer to the first question, read anew on each call. The case
 * must have been entered on this device before, or there is no question to take the id from.
 */
const answerRecordOn = (device: Device, { itemIsrl }: Made) => {
  const questionId = device.read(insightSelectors.questionsForContextIsrl, { contextIsrl: itemIsrl })[0]?.id;
  return device.read(storedAnswer, { itemIsrl, questionId }).questionInsight as QuestionInsight;
};

/** Answers the case's only question. */
const answer = (device: Device, made: Made, term: string) => {
  // Taken from the device that answers, so a second answer builds on what that device knows of the
  // first, and a device that has missed something answers from its older state.
  const questionInsight = answerRecordOn(device, made);
  // Ties the element to its insight: the insight carries it as `clientGeneratedUuid` and the
  // element as `insightUuid`. It is new on each call, so a change of mind is sent as another
  // insight and not as a repeat of the last one.
  const insightUuid = crypto.randomUUID();
  return device.ask((callbacks) =>
    insightActions.updateQuestionInsightWithFinalInsightAndRationales({
      contextIsrl: made.itemIsrl,
      questionInsight,
      finalInsight: Insight.fromJS({
        clientGeneratedUuid: insightUuid,
        questionInsightId: questionInsight.id,
        submittedAt: new Date().toISOString(),
        insightElements: [
          { title: term, insightUuid, clientGeneratedUuid: crypto.randomUUID(), position: 0 },
        ],
      }),
      rationales: [],
      ...callbacks,
    }),
  );
};
const handIn = (device: Device, { itemIsrl }: Made) =>
  device.ask((callbacks) => solveActions.finishSolveCase({ itemIsrl, ...callbacks }));
const ownAnswerOn = (device: Device, { itemIsrl: contextIsrl }: Made) =>
  device.read(insightSelectors.finalInsightElements, { contextIsrl })?.map(({ title }) => title);

/**
 * Unlike `enterToTalk` this enters no case and does not look into the service's log. It
 * initializes the chat and then joins its room, in this order.
 */
const openChat = async (device: Device, { chat_uuid: chatUuid }: Made) => {
  await device.ask((callbacks) => chatActions.initializeChat({ chatUuid, options: {}, ...callbacks }));
  await device.ask((callbacks) => chatActions.joinRoom(chatUuid, callbacks.alwaysCallback));
};
/** What the people in the case's chat read below the question. */
const answersInChat = (device: Device, { chat_uuid: chatUuid }: Made) =>
  device
    .read(chatSelectors.chatItems, { chatUuid })
    .flatMap(({ processedInstMsgData }) => processedInstMsgData?.insightInstMsg?.data?.insight ?? [])
    .map(({ insightElements }) => insightElements?.map(({ title }) => title).join());

test.each(['CC', 'TC'])(
  'a case of type %s that is solved on two devices has one answer, and the second device learns of it',
  async (item_type) => {
    const made = await makeCase({ item_type, creator_id: KOFI, status: 'PUB' });
    const [phone, desk] = [await deviceOf(MAYA), await deviceOf(MAYA)];
    // Both devices begin before either answers, so the desk is still in the middle of solving when
    // the phone hands in.
    for (const device of [phone, desk]) {
      await enterToSolve(device, made);
      await begin(device, made);
    }
    await answer(phone, made, 'Pericarditis');
    await handIn(phone, made);
    // The refusal is the point: the later answer from the desk must neither replace nor join the
    // one handed in, and `allSee` then expects 'Pericarditis' alone on both devices.
    expect(await answer(desk, made, 'Reflux')).toHaveProperty('failure');

    await allSee(
      [phone, desk],
      (device) => {
        expect(device.read(solveStep, { itemIsrl: made.itemIsrl })).toBe('SOLVE_COMPLETED');
        expect(ownAnswerOn(device, made)).toEqual(['Pericarditis']);
      },
      (device) => visit(device, made),
    );
  },
);

test('whoever asked reads an answer as it stands, also when its author thinks better of it', async () => {
  const made = await makeCase({ item_type: 'CC', creator_id: KOFI, status: 'PUB' });
  const [kofi, maya] = [await deviceOf(KOFI), await deviceOf(MAYA)];
  // Kofi's chat is open before Maya answers, so her answer has to reach him live.
  await openChat(kofi, made);
  await enterToSolve(maya, made);
  await begin(maya, made);
  await answer(maya, made, 'Reflux');
  await handIn(maya, made);
  // The first answer must have been read before it is changed. Otherwise the check below could
  // pass although Kofi never saw a replacement.
  await vi.waitFor(() => expect(answersInChat(kofi, made)).toEqual(['Reflux']));

  // Answers again after handing in, without beginning or handing in a second time. The expected
  // list has one entry, so the new answer takes the place of 'Reflux' and is not added to it.
  await answer(maya, made, 'Pericarditis');
  await allSee(
    [kofi, maya],
    (device) =>
      expect(device === kofi ? answersInChat(kofi, made) : ownAnswerOn(maya, made)).toEqual(['Pericarditis']),
    (device) => (device === kofi ? openChat(kofi, made) : visit(maya, made)),
  );
});

test('a case that becomes public, gets another title, question or member, or whose solver hides, changes at once for those who talk in it', async () => {
  // Whoever answers becomes a member, too.
  await service.control('POST', 'players', { do: 'hold' });
  const members = [
    { user_id: KOFI, role: 'COL' },
    { user_id: HANNA, role: 'S' },
  ];
  const made = await makeCase({ item_type: 'D', status: 'DR', creator_id: MAYA, members, title: '' });
  const { itemIsrl, note_uuid: noteUuid } = made;
  const [maya, kofi] = [await deviceOf(MAYA), await deviceOf(KOFI)];
  await enterToTalk(maya, MAYA, made);
  await enterToTalk(kofi, KOFI, made);
  // Three facts are compared as one object, so each check also proves that the other two did not
  // change along the way.
  const seenBy = (device: Device) => ({
    isPublic: device.read(itemSettingSelectors.sharedPublicly, { itemIsrl }),
    title: device.read(noteSelectors.titleForNote, { noteUuid }),
    members: membersOn(device, made)?.length,
  });
  // Read before anything happens. Later expectations spread it and override just what should
  // differ.
  const before = seenBy(kofi);

  maya.dispatch(noteActions.setNoteTitle(noteUuid, 'Fever and a rash'));
  await vi.waitFor(() => expect(seenBy(kofi)).toEqual({ ...before, title: 'Fever and a rash' }));

  const memberships = kofi.read(itemSettingSelectors.itemMemberships, { itemIsrl });
  // The service wants the id of the membership, not of the user, and Kofi's list supplies it.
  const id = memberships?.find(({ memberId }) => memberId === HANNA)?.id;
  const hidden = { item_memberships: [{ id, is_anonymous: true }] };
  // Hanna has no device in this story, so her request goes straight to the service under her own
  // login.
  await service.call('PUT', `/api/v1/128/${made.uuid}/members`, hidden, await service.signIn({ id: HANNA }));
  // The list stops naming her but keeps its length: the last check still expects the number of
  // members found in `before`.
  await vi.waitFor(() => expect(membersOn(kofi, made)).not.toContain(HANNA));

  // What happens while his line is down reaches him with the next connection.
  await service.control('POST', 'socket', { do: 'drop', user_id: KOFI });
  // Comes before the order, which asks for one answer at a price of 20, so that Maya has 100 to
  // pay it from.
  await service.control('POST', 'impact', { user_id: MAYA, net: 100 });
  const order = { contextIsrl: itemIsrl, price: 20, numFulfilledOffersRequested: 1, finalizeOrder: true };
  expect(
    await maya.ask((callbacks) => orderActions.initializeOrder({ ...order, ...callbacks })),
  ).toHaveProperty('success');
  // Kofi's connection was dropped before the order was placed. The first round of checks runs
  // before any restart, so `isPublic` has to reach him through the connection that follows.
  await allSee(
    [maya, kofi],
    (device) => expect(seenBy(device)).toEqual({ ...before, isPublic: true, title: 'Fever and a rash' }),
    (device) => visit(device, made),
  );
});

test('an answer stands below the question that was answered, although that changes; a deleted one is gone', async () => {
  const members = [{ user_id: KOFI, role: 'COL' }];
  const made = await makeCase({ item_type: 'D', status: 'DR', creator_id: MAYA, members, questions: [] });
  const { itemIsrl, chat_uuid: chatUuid } = made;
  const [maya, kofi] = [await deviceOf(MAYA), await deviceOf(KOFI)];
  const question = { title: 'What is it?' };
  // The case is made without questions, and this instruction inside a chat message brings in its
  // only one.
  const asking = {
    instruction_type: 'SHOW_QUESTION',
    data: { question, order: { expected_price: 2, num_machines_desired: 1 } },
  };
  const data = { client_generated_id: 'ask', message: question.title, instruction_messages: [asking] };
  // Holds the players before the question is asked, so they move only when the story steps them.
  await service.control('POST', 'players', { do: 'hold' });
  // Sent before either device enters, so both find the question in the chat as they open it and
  // not as a live message.
  await service.call('POST', `/api/v2/${chatUuid}/messages`, { data }, await service.signIn({ id: MAYA }));
  await enterToTalk(maya, MAYA, made);
  await enterToTalk(kofi, KOFI, made);
  // Leaves out deleted messages and sorts the rest, so the order in the chat plays no part.
  // `bothRead` must therefore get its questions in sorted order, as in 'Is it safe to give
  // NSAIDs?' before 'What is this?'.
  const askedOn = (device: Device) =>
    device
      .read(chatSelectors.chatItems, { chatUuid })
      .filter(({ contentType, deletedAt }) => contentType === 'QUESTION' && !deletedAt)
      .map(({ message }) => message)
      .sort();
  const bothRead = (...questions: string[]) =>
    vi.waitFor(() => {
      for (const device of [maya, kofi]) expect(askedOn(device)).toEqual(questions);
    });
  // Looked up by title, and so before the first change, after which the title no longer matches.
  // The id stays good for all three changes.
  const id = [...service.getState().questions.values()].find(({ title }) => title === question.title)?.id;
  const change = (fields: object) =>
    maya.ask(({ successCallback, failureCallback, alwaysCallback }) =>
      insightActions.updateQuestion(
        itemIsrl,
        { id, ...fields } as Question,
        successCallback,
        onFailure(failureCallback),
        alwaysCallback,
      ),
    );

  await change({ title: 'What is this?' });
  await bothRead('What is this?');
  // These two steps divide the story. The change of title before them replaces the question, so
  // one is read; the change after them leaves the old wording standing beside the new one, so two
  // are read.
  for (const _ of [1, 2]) await service.control('POST', 'players', { do: 'step' });
  await change({ title: 'Is it safe to give NSAIDs?' });
  await bothRead('Is it safe to give NSAIDs?', 'What is this?');
  // One deletion takes both wordings out of the chat, since the expected list is empty and not
  // merely shorter by one.
  await change({ status: 'DEL' });
  await allSee(
    [maya, kofi],
    (device) => expect(askedOn(device)).toEqual([]),
    (device) => openChat(device, made),
  );
});

test('whoever deactivates their account is told on their other devices that the login has ended', async () => {
  const [phone, desk] = [await deviceOf(MAYA), await deviceOf(MAYA)];
  // The failure callback comes first here, unlike in the other actions that take callbacks by
  // position.
  const deactivated = await phone.ask(({ successCallback, failureCallback, alwaysCallback }) =>
    myUserActions.deactivateAccount(onFailure(failureCallback), successCallback, alwaysCallback),
  );
  expect(deactivated).toHaveProperty('success');
  // The desk has not been told anything yet. This request is sent with a login that has ended, and
  // its answer brings up the dialog.
  desk.dispatch(inboxActions.getCurrentInboxFeed());
  await vi.waitFor(() => expect(dialogOn(desk)).toContain(t('request_ended_login_text')));
  // No request is sent by the story after this, so the message has to come from the new start
  // itself.
  await desk.reload(false);
  await vi.waitFor(() => expect(dialogOn(desk)).toContain(t('request_ended_login_text')));
});

test('answers that one person merges are one for everybody who looks on, and two again once that is taken back', async () => {
  const made = await makeCase({
    item_type: 'CC',
    creator_id: KOFI,
    status: 'PUB',
    members: [[MAYA, 'COM']],
    questions: [
      {
        title: 'Diagnosis?',
        answers: [
          { by: 40, terms: ['Heartburn'] },
          { by: 42, terms: ['Reflux'] },
        ],
      },
    ],
  });
  const { itemIsrl: contextIsrl } = made;
  const [kofi, maya] = [await deviceOf(KOFI), await deviceOf(MAYA)];
  const questionOn = (device: Device) =>
    device.read(insightSelectors.questionsForContextIsrl, { contextIsrl })[0]?.id as number;
  // Undefined until the collective answer has been loaded, which `toHaveLength` rejects, so
  // `bothSee` keeps waiting instead of passing too early.
  const labelsOn = (device: Device) =>
    device
      .read(insightSelectors.collectiveOpinionForQuestionId, { contextIsrl, questionId: questionOn(device) })
      ?.data?.elements.map(({ label }) => label);
  const bothSee = (count: number) =>
    vi.waitFor(() => {
      for (const device of [kofi, maya]) expect(labelsOn(device)).toHaveLength(count);
      // An equal count is not enough: both must show the same labels in the same order, also for
      // the merged answer.
      expect(labelsOn(maya)).toEqual(labelsOn(kofi));
    });
  // Brings a device to where it looks on, by the summary for Maya and by the workspace for Kofi,
  // who also has to join the insights himself. It serves again after the restart.
  const look = async (device: Device) => {
    // What its summary shows is as live as what its workspace does.
    if (device === maya) await sumUp(device, made);
    else {
      await visit(device, made);
      device.dispatch(insightActions.joinInsight(contextIsrl));
    }
    // Joining comes before the collective answer is fetched, so a merge made after the fetch can't
    // slip by unheard. The id of the question is there by now, because entering the case or its
    // summary has loaded it.
    await device.hasJoined(made.isrl);
    device.dispatch(insightActions.getCollective(contextIsrl, questionOn(device)));
  };
  for (const device of [kofi, maya]) await look(device);
  await bothSee(2);

  const vote = MergeVote.fromJS({ term1: 'Heartburn', term2: 'Reflux', relationship: 'TFC' });
  kofi.dispatch(insightActions.postMergeVotes(contextIsrl, questionOn(kofi), [vote]));
  await bothSee(1);
  // The vote to take back is the one from the store, not the local `vote`, so this waits until it
  // has arrived there.
  await vi.waitFor(() => expect(kofi.read(insightSelectors.mergeVotes, { contextIsrl })).toHaveLength(1));
  const cast = kofi.read(insightSelectors.mergeVotes, { contextIsrl });
  kofi.dispatch(insightActions.deleteMergeVotes(contextIsrl, questionOn(kofi), cast));
  await bothSee(2);
  // The answers are two again already. Starting anew shows that the merge was really taken back
  // and not just hidden on the open screens.
  for (const device of [kofi, maya]) {
    await device.reload();
    await look(device);
  }
  await bothSee(2);
});

test('a synthesis that is written anew shows at once where the old one is read', async () => {
  // Before the case is made, so that no player moves until the story lets them.
  await service.control('POST', 'players', { do: 'hold' });
  const made = await makeCase({
    item_type: 'CC',
    creator_id: KOFI,
    members: [[MAYA, 'COM']],
    questions: [{ title: 'Diagnosis?', answers: [{ by: 40, terms: ['Reflux'] }], synthesis: 'Too early.' }],
  });
  const { itemIsrl: contextIsrl } = made;
  const maya = await deviceOf(MAYA);
  await sumUp(maya, made);
  await maya.hasJoined(made.isrl);
  const synthesis = () => {
    const questionId = maya.read(insightSelectors.questionsForContextIsrl, { contextIsrl })[0]?.id;
    return maya.read(insightSelectors.synthesisForQuestion, { contextIsrl, questionId })?.text;
  };
  // The old text has to be on the screen first; otherwise the new one could have come with the
  // first load and would prove nothing about a live change.
  await vi.waitFor(() => expect(synthesis()).toContain('Too early.'));
  await service.control('POST', 'impact', { user_id: KOFI, net: 100 });
  // Kofi has no device here, so the order is written with the service's own field names and sent
  // under his login. It asks for one answer at 20, out of the 100 he has just been given.
  const order = {
    order_parameters: { expected_price: 20, num_fulfilled_offers_requested: 1 },
    finalize_order: true,
  };
  const path = `/market/api/v1/context/${made.isrl}/order`;
  const { errors } = await service.call('POST', path, order, await service.signIn({ id: KOFI }));
  expect(errors).toEqual([]);
  // The work is done in the condition: each round steps the players once, and the loop ends as
  // soon as none is waiting.
  while ((await service.control('POST', 'players', { do: 'step' })).waiting > 0);
  await vi.waitFor(() => expect(synthesis()).toContain('named in'));
});

test('everybody who looks on sees which answers the creator accepts; a report of one changes nothing for them', async () => {
  const answers = [
    { by: 40, terms: ['Heartburn'] },
    { by: 42, terms: ['Reflux'] },
  ];
  const made = await makeCase({
    item_type: 'CC',
    creator_id: KOFI,
    status: 'PUB',
    members: [[MAYA, 'COM']],
    questions: [{ title: 'Diagnosis?', answers }],
  });
  const { itemIsrl: contextIsrl } = made;
  const [kofi, maya] = [await deviceOf(KOFI), await deviceOf(MAYA)];
  const ofQuestionOn = (device: Device) => ({
    contextIsrl,
    questionId: device.read(insightSelectors.questionsForContextIsrl, { contextIsrl })[0]?.id as number,
  });
  // Sorted, so the order in which answers were accepted does not matter. `bothSee` needs its
  // labels sorted for the same reason.
  const acceptedOn = (device: Device) =>
    device
      .read(insightSelectors.solutionsForQuestionId, ofQuestionOn(device))
      ?.map(({ element }) => element?.label)
      .sort();
  const bothSee = (...labels: string[]) =>
    vi.waitFor(() => {
      for (const device of [kofi, maya]) expect(acceptedOn(device)).toEqual(labels);
    });
  const elementsOn = (device: Device) =>
    device.read(insightSelectors.collectiveOpinionForQuestionId, ofQuestionOn(device))?.data?.elements ?? [];
  // `dispatch` gives no sign of when the collective answer is there, so this waits for both
  // elements. `allSee` uses it as the way back, too.
  const look = async (device: Device) => {
    await visit(device, made);
    device.dispatch(insightActions.joinInsight(contextIsrl));
    await device.hasJoined(made.isrl);
    device.dispatch(insightActions.getCollective(contextIsrl, ofQuestionOn(device).questionId));
    await vi.waitFor(() => expect(elementsOn(device)).toHaveLength(2));
  };
  for (const device of [kofi, maya]) await look(device);

  // To accept a term the creator first answers with it himself, and the solution is then made from
  // his own record, whose id is read after the answer has succeeded. Accepting a second term
  // changes his answer but must leave the first one accepted.
  const accept = async (term: string) => {
    expect(await answer(kofi, made, term)).toHaveProperty('success');
    kofi.dispatch(
      insightActions.createQuestionSolution(contextIsrl, answerRecordOn(kofi, made).id as number),
    );
  };
  await accept('Reflux');
  await bothSee('Reflux');
  // Whoever answered so has proposed it before.
  const solver = isrlText('user', 40);
  // The answer that user 40 gave when the case was made, 'Heartburn', found by its author and its
  // case.
  const proposed = [...service.getState().answers.values()].find(
    ({ solve }) => solve.agent_isrl === solver && solve.item.uuid === made.uuid,
  );
  const path = `/api/v1/question_insight/${proposed?.id}/solutions/`;
  await service.call('POST', path, {}, await service.signIn({ id: 40 }));
  await accept('Heartburn');
  // 'Heartburn' now has a proposal from its solver and the acceptance by the creator, and still
  // must be listed once, next to the earlier 'Reflux'.
  await bothSee('Heartburn', 'Reflux');

  const [reported] = elementsOn(maya);
  const { label = '', insightElements = [] } = reported ?? {};
  const flag = () =>
    maya.dispatch(insightReportActions.setInsightReportRequest(true, label, insightElements));
  flag();
  // The change of mind: the first report is dropped before it is submitted, and the same answer is
  // then flagged again.
  maya.dispatch(insightReportActions.clearInsightReportAction());
  flag();
  maya.dispatch(insightReportActions.submitInsightReportRequest('H', 'Dangerous'));
  // `toMatchObject` wants arrays of equal length, so this also proves that the dropped report
  // never reached the service as a second one.
  await vi.waitFor(() =>
    expect(service.getState().reports).toMatchObject([{ reporter_id: MAYA, about: insightElements }]),
  );
  await allSee([kofi, maya], (device) => expect(acceptedOn(device)).toEqual(['Heartburn', 'Reflux']), look);
});

test('an offer that runs out on one device is replaced there, and the other one is paid by the new one', async () => {
  const made = await makeCase({ creator_id: KOFI, offer: { amount: 25, time_to_fulfill: 600 } });
  const of = { contextIsrl: made.itemIsrl };
  await service.control('POST', 'impact', { user_id: MAYA, net: 100 });
  const [phone, desk] = [await deviceOf(MAYA), await deviceOf(MAYA)];
  // Both devices enter before the offer runs out, so both hold the one that is about to become
  // useless.
  for (const device of [phone, desk]) await enterToSolve(device, made);
  await service.control('POST', 'expire-offer', { user_id: MAYA, isrl: made.isrl });
  expect(await begin(phone, made)).toHaveProperty('success');
  // The desk begins after the phone has got a new offer. It must end up with that same offer and
  // not with a third one.
  expect(await begin(desk, made)).toHaveProperty('success');
  const offerOn = (device: Device) => device.read(offerSelectors.getRawOfferForContextIsrl, of)?.id;
  await vi.waitFor(() => expect(offerOn(desk)).toBe(offerOn(phone)));

  await answer(desk, made, 'Pericarditis');
  await handIn(desk, made);
  // The 100 from before plus the 25 of the offer, paid once. A second payment for the replaced
  // offer would make it 150.
  await vi.waitFor(() => expect(balanceOf(service.getState(), MAYA)).toBe(125));
  // Asks for the balance anew. It returns without waiting for the data, which is why `allSee` can
  // use it as `back` and leave the waiting to its checks.
  const renew = (device: Device) => device.dispatch(impactSummaryActions.getImpactSummaryData());
  for (const device of [phone, desk]) renew(device);
  await allSee([phone, desk], (device) => expect(device.read(getImpactNet)).toBe(125), renew);
});

test('a weekly goal stays reached on every device when the case that reached it is disputed', async () => {
  const made = await makeCase({ creator_id: KOFI });
  // Somebody who has solved nothing yet.
  const { id } = await service.control('POST', 'users');
  const [phone, desk] = [await deviceOf(id), await deviceOf(id)];
  // Asks for the goals anew on each device before checking, so it tells what the service says now
  // and not what a device remembers.
  const bothSee = async (completed: boolean) => {
    for (const device of [phone, desk]) {
      device.dispatch(goalActions.getGoalDefinitions(device.read(myUserSelectors.isrl)));
      await vi.waitFor(() =>
        expect(device.read(goalSelectors.activeGoalDefinition)?.activeGoalProgress).toMatchObject({
          completed,
        }),
      );
    }
  };
  phone.dispatch(
    goalActions.createGoalDefinition(phone.read(myUserSelectors.isrl), 'CS', { amount: 1 }, 'CWK', {
      amount: 0,
    }),
  );
  const hasGoal = (device: Device) =>
    vi.waitFor(() => expect(device.read(goalSelectors.activeGoalDefinition)).toBeTruthy());
  await hasGoal(phone);
  // The goal was set on the phone. The desk gets it after entering the case, before the story has
  // asked for the goals there.
  await enterToSolve(desk, made);
  await hasGoal(desk);
  await bothSee(false);
  await enterToSolve(phone, made);
  await begin(phone, made);
  await answer(phone, made, 'Pericarditis');
  await handIn(phone, made);
  await sumUp(phone, made);
  // Read on the phone without asking for the goals first, so completion has to show from solving
  // and opening the summary.
  await vi.waitFor(() =>
    expect(phone.read(goalSelectors.activeGoalDefinition)?.activeGoalProgress?.completed).toBe(true),
  );
  await bothSee(true);

  // Changes the service's own record directly, so no device is told of it. They find out, if at
  // all, when they ask again.
  const disputed = service.getState().cases.get(made.uuid);
  if (disputed) disputed.status = 'DISP';
  await bothSee(true);
  for (const device of [phone, desk]) await device.reload();
  await bothSee(true);
});

test('a pack that is finished on one device is finished on the other one, too', async () => {
  // Two cases with the same pack title end up in one pack, which is why it counts two items
  // further down. They are made one after the other.
  const cases = [await makeCase({ pack: 'Evening round' }), await makeCase({ pack: 'Evening round' })];
  const [pack] = [...service.getState().packs.values()].filter(({ title }) => title === 'Evening round');
  const packIsrl = isrlText('pack', `${pack?.id}`);
  const [phone, desk] = [await deviceOf(MAYA), await deviceOf(MAYA)];
  // The desk begins the last case before the phone solves it, and so holds an open solve of a case
  // that gets finished elsewhere.
  const last = cases[1] as Made;
  await enterToSolve(desk, last);
  await begin(desk, last);
  for (const made of cases) {
    await enterToSolve(phone, made);
    await begin(phone, made);
    await answer(phone, made, 'Pericarditis');
    await handIn(phone, made);
  }
  // The refused answer comes before the check that the desk now counts the case as solved. Its
  // 'Reflux' does not count for the pack.
  expect(await answer(desk, last, 'Reflux')).toHaveProperty('failure');
  await vi.waitFor(() => expect(desk.read(solveStep, { itemIsrl: last.itemIsrl })).toBe('SOLVE_COMPLETED'));
  const look = (device: Device) => device.ask((callbacks) => packActions.getPack({ packIsrl, ...callbacks }));
  // Both must ask for the pack before the live round, and `allSee` does so again after the
  // restart. The desk shows two solved cases although it handed in none itself.
  for (const device of [phone, desk]) await look(device);
  await allSee(
    [phone, desk],
    (device) =>
      expect(device.read(packSelectors.getPack, { packIsrl })).toMatchObject({
        numItems: 2,
        agentNumSolved: 2,
      }),
    look,
  );
});

test('a note, an inbox row and a draft are left as another device left them', async () => {
  const made = await makeCase({
    item_type: 'D',
    creator_id: KOFI,
    members: [[MAYA, 'COL']],
    talk: [{ by: KOFI, text: 'News?' }],
  });
  const { itemIsrl, note_uuid: noteUuid, chat_uuid: chatUuid } = made;
  const [phone, desk] = [await deviceOf(MAYA), await deviceOf(MAYA)];
  // Fetches the feed before reading it, so each call tells the service's present state. A row that
  // is missing gives undefined, which passes neither for read nor for unread.
  const isUnreadOn = async (device: Device) => {
    await device.ask((callbacks) => inboxActions.getCurrentInboxFeed(callbacks));
    const feedName = device.read(inboxSelectors.currentFeedName);
    return device
      .read(inboxSelectors.items, { feedName })
      ?.find((row) => isrlUtils.isEqual(row.itemIsrl, itemIsrl))?.isUnread;
  };
  for (const device of [phone, desk]) await visit(device, made);
  desk.dispatch(chatActions.updateDraft({ chatUuid, message: 'Not yet' }));
  const mark = (isRead: boolean) =>
    phone.ask((callbacks) =>
      inboxActions.putInboxItemIsRead({ isRead, itemIsrls: [itemIsrl], ...callbacks }),
    );
  // After each mark both devices must agree: marking as read gives [false, false], taking it back
  // gives [true, true], and the last mark gives [false, false] again.
  for (const isRead of [true, false, true]) {
    await mark(isRead);
    expect([await isUnreadOn(phone), await isUnreadOn(desk)]).toEqual([!isRead, !isRead]);
  }
  // Functions and not promises, so each way of opening starts only after the row has been marked
  // unread again. Opening it on the desk must then clear the mark on the phone.
  for (const open of [() => enterToTalk(desk, MAYA, made), () => enterToSolve(desk, made)]) {
    await mark(false);
    await open();
    await vi.waitFor(async () => expect(await isUnreadOn(phone)).toBe(false));
  }
  // Each title is awaited before the next is sent, so the last one is sure to be the one that
  // stays.
  for (const title of ['Fever', 'Fever, gone'])
    await phone.ask((callbacks) => noteActions.setNoteTitle(noteUuid, title, callbacks));

  await visit(desk, made);
  await allSee(
    [phone, desk],
    (device) => {
      expect(device.read(noteSelectors.titleForNote, { noteUuid })).toBe('Fever, gone');
      // The draft belongs to the device it was typed on: it survives a restart of the desk and
      // does not turn up on the phone, though both have the same user.
      expect(device.read(chatSelectors.draftMessage, { chatUuid })).toBe(device === desk ? 'Not yet' : '');
    },
    (device) => visit(device, made),
  );
  expect([await isUnreadOn(phone), await isUnreadOn(desk)]).toEqual([false, false]);
});
