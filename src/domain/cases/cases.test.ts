/*
 * Drives the entry and item workflows end to end: actions go into a real store, and the requests
 * they cause reach a served app. Cases are seeded through the service's control calls, `fault`
 * bends the answer to a chosen request, and `calls` reads the log of what was sent. `ask` turns
 * the callbacks of an action into one outcome, which holds `success`, `failure` or, for a quiet
 * end, neither. The service is shared by the whole file while the store is new for each test, so a
 * test that counts requests takes a count beforehand and compares.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { ClassId } from '@/base/enums';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { feedActions } from '@/domain/feeds/actions';
import { feedSelectors } from '@/domain/feeds/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import { itemActions } from '@/domain/items/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { createAgentIsrl } from '@/models/agent';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { askVia, type Hearing } from '../../../service/askVia';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { caseActions, type Entry } from './actions';

const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;
beforeEach(async () => {
  store = await startSignedIn(service);
});

const ME = 7;
/**
 * A draft of the signed-in user with two further members. The copy test relies on them: a copy has
 * to come out with `ME` as its sole member.
 */
const OWN_DRAFT = {
  item_type: 'CC',
  status: 'DR',
  creator_id: ME,
  members: [
    [41, 'COL'],
    [42, 'COM'],
  ],
};
const errors = [{ title: 'No', desc: 'Not now' }];

/**
 * The defaults come before `fields`, so a test names only what differs: `{ title: 'Rash' }` still
 * has the finding 'Hot' and the question 'Why?'.
 */
const makeCase = async (fields: JsonRecord = {}) => {
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    findings: ['Hot'],
    questions: [{ title: 'Why?' }],
    ...fields,
  });
  return { ...made, itemIsrl: isrlUtils.fromString(made.isrl as string) } as { itemIsrl: ISRL } & Record<
    'uuid' | 'isrl' | 'hash' | 'note_uuid',
    string
  >;
};
/**
 * `how` replaces the default as a whole. A test that wants a refusal and a delay must therefore
 * pass `errors` again next to `delay_ms`.
 */
const fault = (match: string, how: JsonRecord = { errors }) =>
  service.control('POST', 'fault', { match, ...how });
/**
 * Picks log entries by the end of their path. The empty string matches every path, so `calls('')`
 * gives all requests; entries without a path drop out.
 */
const calls = async (end: string): Promise<{ method: string; path: string; body: JsonRecord }[]> =>
  (await service.control('GET', 'log')).filter(({ path }: { path?: string }) => path?.endsWith(end));

/**
 * The arrow looks `store` up at each dispatch. Passing `store.dispatch` itself would fail here,
 * since the store is assigned only in `beforeEach`.
 */
const ask = askVia((action) => store.dispatch(action));
/**
 * Entries share the id 'screen' unless they name their own. The callbacks from `ask` are spread
 * last and win over those in `entry`, which is why the exit test dispatches its action by itself.
 */
const enter = (entry: Entry) =>
  ask((heard) => caseActions.enterCase({ sagasUuid: 'screen', ...entry, ...heard }));

const myRole = (itemIsrl: ISRL) => itemSettingSelectors.myItemMembershipRole(store.getState(), { itemIsrl });
/**
 * Turns the stored memberships of class 0 into a map from object id to role, such as `{ 7: 'CR'
 * }`. It gives an empty map when the store holds no memberships for the item.
 */
const roles = (itemIsrl: ISRL) =>
  Object.fromEntries(
    itemSettingSelectors
      .itemMemberships(store.getState(), { itemIsrl })
      ?.filter(({ classId }) => classId === 0)
      .map(({ objectId, role }) => [objectId, role]) ?? [],
  );
/**
 * The whole error slice as text, so that a test can look for a phrase without knowing where in the
 * slice it lies.
 */
const dialog = () => JSON.stringify(store.getState().ERROR);

describe('entering', () => {
  test('entries side by side each end with their own case, a stored one without a call, and a refreshed one with its newest note', async () => {
    const [slow, fast] = [await makeCase(), await makeCase({ title: 'Rash' })];
    // Holds back the slow case's note so that the other entry can finish first. If entries took
    // each other's answers, a title would then turn up under the wrong case.
    await fault(`GET /api/v1/${slow.note_uuid}`, { delay_ms: 150 });
    const titleAfterEntry = async ({ itemIsrl, note_uuid: noteUuid }: typeof slow) => {
      expect(await enter({ itemIsrl, refreshData: true })).toHaveProperty('success');
      return noteSelectors.titleForNote(store.getState(), { noteUuid });
    };
    // The slow case is entered twice at once, so two entries waiting for the same note must both
    // end.
    expect(await Promise.all([slow, slow, fast].map(titleAfterEntry))).toEqual(['Fever', 'Fever', 'Rash']);
    expect(
      insightSelectors.questionsForContextIsrl(store.getState(), { contextIsrl: slow.itemIsrl }),
    ).toMatchObject([{ title: 'Why?' }]);
    // An entry succeeds without waiting for the hash, so it is polled for. It also has to be here
    // before the count below: an entry that finds no hash asks for one, and that request would
    // spoil the comparison.
    await vi.waitFor(() =>
      expect([slow, fast].map((of) => hashForTopLevelItem(store.getState(), of))).toEqual([
        slow.hash,
        fast.hash,
      ]),
    );

    const before = (await calls('')).length;
    expect(await enter({ itemIsrl: slow.itemIsrl })).toHaveProperty('success');
    expect(await calls('')).toHaveLength(before);

    const note = service.getState().notes.get(slow.note_uuid);
    // Changes the note in the service alone. The client can learn the new title only by fetching
    // again, which `refreshData: true` in `titleAfterEntry` makes it do.
    Object.assign(note ?? {}, { title: 'Chills' });
    expect(await titleAfterEntry(slow)).toBe('Chills');
  });

  // Two kinds of failure. Errors sent by the service must reach the caller unchanged, while an
  // answer with neither a usable result nor errors must yield one error that the workflow words
  // itself, hence the looser match on `level`.
  test.each([
    ['item_structure', { errors }, errors],
    ['note', { errors }, errors],
    ['item_structure', { body: { result: {}, errors: [] } }, [expect.objectContaining({ level: 'error' })]],
    ['note', { body: { result: null, errors: [] } }, [expect.objectContaining({ level: 'error' })]],
    ['context', { errors }, errors],
  ])('a failed call for the %s fails the entry', async (what, how, expected) => {
    const { itemIsrl, uuid, note_uuid } = await makeCase();
    // The ends of the three GET paths that a first entry calls: structure, note and insight.
    const paths: Record<string, string> = {
      item_structure: `128/${uuid}/item_structure`,
      note: note_uuid,
      context: 'context/',
    };
    await fault(`GET /api/v1/${paths[what]}`, how);
    expect(await enter({ itemIsrl })).toEqual({ failure: { errors: expected } });
  });

  test.each([
    ['CC', undefined],
    ['CC', 'guessed'],
    ['D', undefined],
    ['D', 'guessed'],
  ])(
    'a private item of type %s shows the dialog and leaves the lists, with the token %s',
    async (item_type, expiringToken) => {
      const { itemIsrl } = await makeCase({ item_type, status: 'DR' });
      const feedName = 'community';
      // Only the first feed entry points to the private case. The one with id 2 must outlive the
      // cleanup, which shows that single entries are removed and not the whole feed.
      store.dispatch(feedActions.setFeed({ name: feedName, items: [{ id: 1, itemIsrl }, { id: 2 }] }));
      // Neither success nor failure: the dialog has told the user already, so the caller must not
      // show a second message. With 'guessed' the workflow tries to join first and comes to the
      // same end on its second round.
      expect(await enter({ itemIsrl, expiringToken, refreshData: true })).toEqual({});
      expect(dialog()).toContain('Case permission error');
      expect(feedSelectors.items(store.getState(), { feedName })).toEqual([{ id: 2 }]);
    },
  );

  /** Of a private case of somebody else, and the token of a link that lets strangers in. */
  const makeInvitation = async (item_type: string) => {
    const made = await makeCase({ item_type, status: 'DR', creator_id: 41 });
    // The link is asked for as user 41, the creator, because `ME` has no membership in this case.
    const link = await service.call(
      'GET',
      `/kvou/api/v1/url?expiring=true&isrl=${made.isrl}`,
      undefined,
      await service.signIn({ id: 41 }),
    );
    return { ...made, expiringToken: link.result.split('et=')[1] };
  };

  test.each(['CC', 'D'])(
    'a link lets a stranger into a private item of type %s, with one join, once the line allows it',
    async (item_type) => {
      const { itemIsrl, uuid, expiringToken } = await makeInvitation(item_type);
      // A join without an answer says nothing about rights, so this entry must end in a failure
      // and not in the permission dialog.
      await fault(`POST /api/v1/128/${uuid}/join`, { drop: true });
      expect(await enter({ itemIsrl, expiringToken })).toHaveProperty('failure');
      // Counted after the failed try, so that `before + 1` stands for the second entry alone. More
      // than one would mean that the entry joined again after the link had already let the user
      // in.
      const before = (await calls('/join')).length;
      expect(await enter({ itemIsrl, expiringToken })).toHaveProperty('success');
      expect(await calls('/join')).toHaveLength(before + 1);
      // The case is a draft, and for drafts the workflow asks for the collaborator role; otherwise
      // it asks for commenter.
      expect(myRole(itemIsrl)).toBe('COL');
    },
  );

  test('whoever has joined is let in, although the answer to that was lost', async () => {
    const { itemIsrl, uuid, expiringToken } = await makeInvitation('CC');
    // The service carries out the join but its answer gets lost. The entry still works because the
    // workflow reloads the case after a join whatever came back, and so finds the new membership.
    await fault(`POST /api/v1/128/${uuid}/join`, { lose_answer: true });
    expect(await enter({ itemIsrl, expiringToken })).toHaveProperty('success');
  });

  // Either way the user must end with an active membership of their own. For the group this means
  // that the invitation turns into a personal one with the same role, 'M'.
  test.each([
    ['in person', createAgentIsrl(ClassId.USER, ME)],
    ['of a group', createAgentIsrl(ClassId.GROUP, 2)],
  ])('entering accepts an invitation %s', async (_, invited) => {
    const { itemIsrl, uuid } = await makeCase({ status: 'DR', item_type: 'CC', creator_id: 41 });
    const invitation = {
      invited_members: [{ isrl: isrlUtils.toString(invited) }],
      membership_role: 'M',
    };
    await service.call('POST', `/api/v1/128/${uuid}/members`, invitation, await service.signIn({ id: 41 }));
    await enter({ itemIsrl });
    expect(itemSettingSelectors.myItemMembership(store.getState(), { itemIsrl })).toMatchObject({
      classId: ClassId.USER,
      role: 'M',
      status: 'A',
    });
  });

  test('an invitation can be read although accepting it hangs', async () => {
    const { itemIsrl, uuid } = await makeCase({ item_type: 'CC' });
    const invited_members = [{ isrl: isrlUtils.toString(createAgentIsrl(ClassId.USER, ME)) }];
    const invitation = { invited_members, membership_role: 'S' };
    await service.call('POST', `/api/v1/128/${uuid}/members`, invitation, await service.signIn({ id: 43 }));
    // The workflow gives a join 3000 ms and then goes on, so this test takes about three seconds
    // and needs a timeout above that.
    await fault(`POST /api/v1/128/${uuid}/join`, { hang: true });
    expect(await enter({ itemIsrl })).toHaveProperty('success');
  });

  test('somebody who was taken out of a case begins anew, and does not join by themselves', async () => {
    const { itemIsrl, uuid } = await makeCase({ item_type: 'CC', creator_id: 41, members: [[ME, 'COL']] });
    // This first entry, as a collaborator, fills the store with the structure and the answer
    // record that the later entry must not go on using.
    await enter({ itemIsrl });
    const member = encodeURIComponent(isrlUtils.toString(createAgentIsrl(ClassId.USER, ME)));
    const members = `/api/v1/128/${uuid}/members?member_isrls_to_remove[]=${member}`;
    await service.call('DELETE', members, undefined, await service.signIn({ id: 41 }));
    // The removal was made by another user directly at the service. Fetching the members brings
    // the loss of the role into this store.
    await ask((heard) => itemMembershipActions.getItemMemberships({ itemObjectId: uuid, ...heard }));

    // Without a refresh the stored structure is used again, so it is the check on the stored
    // record that has to notice the lost role and fetch a preview.
    await enter({ itemIsrl, refreshData: false });
    expect(insightSelectors.isPreview(store.getState(), { contextIsrl: itemIsrl })).toBe(true);
    // Without a membership the workflow joins only a user whose record has an id above 0. A
    // preview must not count as such a record, or the removed user would be back at once.
    expect(await calls('/join')).toEqual([]);
  });

  test('a second press makes no second case', async () => {
    const entry = { createNewItem: true, createNewItemType: 'CC', createNewItemTitle: 'New' };
    // Both presses carry the same screen id and start before either has ended. Each must still get
    // an answer, and the second has to equal the first down to the new isrl.
    const [first, second] = await Promise.all([enter(entry), enter(entry)]);
    const itemIsrl = (first.success as { newItemIsrl: ISRL }).newItemIsrl;
    const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), { itemIsrl });
    expect([myRole(itemIsrl), noteSelectors.titleForNote(store.getState(), { noteUuid }), second]).toEqual([
      'CR',
      'New',
      first,
    ]);
  });

  test('an exit ends the entry without a word', async () => {
    const { itemIsrl, note_uuid: noteUuid } = await makeCase();
    // Keeps the entry under way after its structure has arrived, which leaves a gap in which to
    // send the exit.
    await fault(`GET /api/v1/${noteUuid}`, { delay_ms: 100 });
    // One spy serves as success and as final callback, so the check at the end covers both.
    const hear = vi.fn();
    store.dispatch(
      caseActions.enterCase({ sagasUuid: 'a', itemIsrl, successCallback: hear, alwaysCallback: hear }),
    );
    // The structure in the store shows that the entry has begun. The short interval matters
    // because the exit must go out within the 100 ms for which the note is held back.
    await vi.waitFor(() => expect(itemSelectors.itemForId(store.getState(), { itemIsrl })).toBeTruthy(), {
      interval: 5,
    });
    store.dispatch(caseActions.exitCase({ sagasUuid: 'a', itemIsrl }));
    // A complete entry under another id gives the ended one time to report, if it still were to,
    // before the spy is checked.
    await enter({ itemIsrl });
    expect(hear).not.toHaveBeenCalled();
  });
});

describe('in a draft of my own', () => {
  let draft: Awaited<ReturnType<typeof makeCase>>;
  let members: string;
  beforeEach(async () => {
    draft = await makeCase(OWN_DRAFT);
    members = `/api/v1/128/${draft.uuid}/members`;
    // Fills the store. Preparing an order takes the note's uuid and the ids of the memberships
    // from there and not from its action.
    await enter({ itemIsrl: draft.itemIsrl });
  });

  test('what belongs to an order is in place only once the service has hidden the names', async () => {
    const { itemIsrl, note_uuid: noteUuid } = draft;
    const prepare = (title: string) =>
      ask((heard) =>
        itemActions.prepItemForOrder({
          itemIsrl,
          isAnonymous: true,
          title,
          ...heard,
        }),
      );
    // The delay lets the title step get its answer before the members step is refused, so the
    // order must wait for both and not report the first good answer.
    await fault(`PUT ${members}`, { errors, delay_ms: 100 });
    expect(await prepare('Fever')).toEqual({ failure: { errors } });
    // The same request goes through once the fault is used up. The plain `true` is how `ask` shows
    // a success that carries no value.
    expect(await prepare('Chills')).toEqual({ success: true });
    expect(itemSettingSelectors.myItemMembershipIsAnonymous(store.getState(), { itemIsrl })).toBe(true);
    expect(noteSelectors.titleForNote(store.getState(), { noteUuid })).toBe('Chills');
  });

  // This table is built before `beforeEach` has run, when `draft` is still unset. The makers
  // therefore read it inside their arrows, at the time they are called.
  test.each<[string, string, (heard: Hearing) => UnknownAction]>([
    ['a new case', 'POST /api/v1/', (heard) => itemActions.createItem({ itemType: 'CC', ...heard })],
    [
      'a note',
      'POST /api/v1/128/',
      (heard) =>
        itemActions.createSubItem({ itemIsrl: draft.itemIsrl, childClassId: ClassId.NOTE, ...heard }),
    ],
    [
      'preparing an order',
      'PUT /api/v1/128/',
      (heard) => itemActions.prepItemForOrder({ itemIsrl: draft.itemIsrl, isAnonymous: true, ...heard }),
    ],
  ])('%s that hangs does not hold up the next one', async (_what, match, make) => {
    const sent = async () =>
      (await calls('')).filter(({ method, path }) => `${method} ${path}`.startsWith(match)).length;
    const before = await sent();
    await fault(match, { hang: true });
    // The first request never gets an answer, so its promise is left alone; awaiting it would
    // block the test.
    void ask(make);
    // The second request may go out only after the first has reached the service, or the fault
    // could hit the wrong one of the two.
    await vi.waitFor(async () => expect(await sent()).toBeGreaterThan(before));
    expect(await ask(make)).toHaveProperty('success');
  });

  test('a copy is a draft of its own with the same findings and questions', async () => {
    // Copying answers with the isrl of the new case and not with an item, unlike creating.
    const itemIsrl = (await ask((heard) => itemActions.copyItem({ itemIsrl: draft.itemIsrl, ...heard })))
      .success as ISRL;
    // The copy's note and questions are read from the store below, and entering is what loads
    // them.
    await enter({ itemIsrl });
    const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), { itemIsrl });
    expect(noteUuid).not.toBe(draft.note_uuid);
    // Members 41 and 42 of the original are not taken over.
    expect(roles(itemIsrl)).toEqual({ [ME]: 'CR' });
    expect(noteSelectors.findings(store.getState(), { noteUuid })).toMatchObject([{ text: 'Hot' }]);
    expect(
      insightSelectors.questionsForContextIsrl(store.getState(), { contextIsrl: itemIsrl }),
    ).toMatchObject([{ title: 'Why?' }]);
  });

  test('a note that was attached to a question gives the new case its findings', async () => {
    const initialNoteData = { title: 'Context', entities: [{ title: 'Pale', text: 'Pale' }] };
    const attached = await ask((heard) =>
      itemActions.createSubItem({
        itemIsrl: draft.itemIsrl,
        childClassId: 48,
        primary: false,
        returnOnlyNewItem: true,
        initialNoteData,
        ...heard,
      }),
    );
    // Both calls answer with `{ item }`, and the next step needs the isrl in each case: first the
    // attached note's, then the new case's.
    const itemOf = (heard: typeof attached) => Item.isrl((heard.success as { item: Item }).item);
    const itemIsrl = itemOf(
      await ask((heard) =>
        itemActions.moveSubItems({
          itemIsrl: draft.itemIsrl,
          destItemIsrl: null,
          itemType: 'CC',
          initialTitle: 'Pallor',
          initialNoteIsrls: [itemOf(attached)],
          ...heard,
        }),
      ),
    );
    await enter({ itemIsrl });
    const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), { itemIsrl });
    // The new title 'Pallor' takes the place of the note's own title 'Context', while the finding
    // 'Pale' is kept.
    expect(noteSelectors.simpleJsonForNote(store.getState(), { noteUuid })).toMatchObject([
      { text: 'Pallor' },
      [{ text: 'Pale' }],
    ]);
  });
});

// With `createIfNone: false` an empty answer is a valid result, so the caller hears success with
// `item: null`.
test('a search for an item that finds none is no failure', async () => {
  const collaboratingAgentIsrls = [createAgentIsrl(0, 54), createAgentIsrl(0, 55)];
  expect(
    await ask((heard) =>
      itemActions.getOrCreateItem({ collaboratingAgentIsrls, createIfNone: false, ...heard }),
    ),
  ).toEqual({ success: { item: null } });
});
