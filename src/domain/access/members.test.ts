import type { UnknownAction } from '@reduxjs/toolkit';
import { caseActions } from '@/domain/cases/actions';
import { createAgentIsrl } from '@/models/agent';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { User } from '@/models/user';
import { onFailure } from '@/runtime/callbacks';
import { askVia, type Hearing } from '../../../service/askVia';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { itemMembershipActions } from './actions';
import { itemSettingSelectors } from './selectors';

const ME = 7;
const errors = [{ title: 'No', desc: 'Not now' }];

const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;
let uuid: string;
let itemIsrl: ISRL;

const ask = askVia((action) => store.dispatch(action));
const inOrder = (heard: Hearing) =>
  [heard.successCallback, onFailure(heard.failureCallback), heard.alwaysCallback] as const;
const enter = () =>
  ask((heard) => caseActions.enterCase({ sagasUuid: 'screen', itemIsrl, refreshData: true, ...heard }));

beforeEach(async () => {
  store = await startSignedIn(service);
  const members = [
    [41, 'COL'],
    [42, 'COM'],
  ];
  const draft = { title: 'Fever', item_type: 'CC', status: 'DR', creator_id: ME, members };
  const made = await service.control('POST', 'cases', draft);
  uuid = made.uuid;
  itemIsrl = isrlUtils.fromString(made.isrl) as ISRL;
  await enter();
});

const members = () => `/api/v1/128/${uuid}/members`;
const fault = (match: string, how: JsonRecord) => service.control('POST', 'fault', { match, ...how });
const changesSent = async () =>
  (await service.control('GET', 'log')).filter(({ path }: { path?: string }) => path === members());

const roles = () =>
  Object.fromEntries(
    itemSettingSelectors
      .itemMemberships(store.getState(), { itemIsrl })
      ?.filter(({ classId }) => classId === 0)
      .map(({ objectId, role }) => [objectId, role]) ?? [],
  );
const idOf = (userId: number) =>
  itemSettingSelectors.agentItemMembership(store.getState(), {
    itemIsrl,
    agentIsrl: createAgentIsrl(0, userId),
  })?.id;

const changes: Record<string, [method: string, make: (heard: Hearing) => UnknownAction, shown: object]> = {
  invitation: [
    'POST',
    (heard) =>
      itemMembershipActions.inviteMembers({
        itemIsrl: itemIsrl,
        invitedMembers: [User.fromJS({ id: 44, isrl: createAgentIsrl(0, 44) })],
        role: 'S',
        ...heard,
      }),
    { 41: 'COL', 44: 'S' },
  ],
  role: [
    'PUT',
    (heard) =>
      itemMembershipActions.putItemMemberships([{ id: idOf(41), role: 'M' }], uuid, 128, ...inOrder(heard)),
    { 41: 'M' },
  ],
  removal: [
    'DELETE',
    (heard) =>
      itemMembershipActions.deleteItemMemberships([createAgentIsrl(0, 41)], uuid, 128, ...inOrder(heard)),
    {},
  ],
};

test.each(Object.entries(changes))(
  '%s shows at once; a refusal takes back that change alone',
  async (_name, [method, make, shown]) => {
    await fault(`${method} ${members()}`, { errors, delay_ms: 150 });
    const refused = ask(make);
    expect(roles()).toEqual({ [ME]: 'CR', 42: 'COM', ...shown });
    await vi.waitFor(async () => expect(await changesSent()).toHaveLength(1), { interval: 5 });
    await ask((heard) =>
      itemMembershipActions.putItemMemberships([{ id: idOf(42), role: 'S' }], uuid, 128, ...inOrder(heard)),
    );
    expect(await refused).toHaveProperty('failure');
    expect(roles()).toEqual({ [ME]: 'CR', 41: 'COL', 42: 'S' });

    expect(await ask(make)).toHaveProperty('success');
    await enter();
    expect(roles()).toEqual({ [ME]: 'CR', 42: 'S', ...shown });
  },
);

test('a change and its undoing that are both refused leave what the service has', async () => {
  await fault(`PUT ${members()}`, { errors, delay_ms: 100, times: 2 });
  const give = (role: string) =>
    ask((heard) =>
      itemMembershipActions.putItemMemberships([{ id: idOf(41), role }], uuid, 128, ...inOrder(heard)),
    );
  await Promise.all([give('M'), give('COL')]);
  expect(roles()).toEqual({ [ME]: 'CR', 41: 'COL', 42: 'COM' });
});

test('of two changes to a member the later one stays, however slow the line is to the first', async () => {
  const id = idOf(41);
  const change = (membership: object) =>
    ask((heard) =>
      itemMembershipActions.putItemMemberships([{ id, ...membership }], uuid, 128, ...inOrder(heard)),
    );
  await fault(`PUT ${members()}`, { delay_ms: 100 });
  const first = change({ role: 'M' });
  const second = change({ role: 'S' });
  await first;
  expect(roles()).toEqual({ [ME]: 'CR', 41: 'S', 42: 'COM' });
  await second;
  await enter();
  expect(roles()).toEqual({ [ME]: 'CR', 41: 'S', 42: 'COM' });

  await fault(`PUT ${members()}`, { delay_ms: 100 });
  const late = change({ role: 'M' });
  await ask((heard) =>
    itemMembershipActions.deleteItemMemberships([createAgentIsrl(0, 41)], uuid, 128, ...inOrder(heard)),
  );
  await late;
  expect(roles()).toEqual({ [ME]: 'CR', 42: 'COM' });
});

test('a change that hangs holds up none of another member, but whoever leaves has done all else before', async () => {
  const give = (userId: number, role: string) =>
    ask((heard) =>
      itemMembershipActions.putItemMemberships([{ id: idOf(userId), role }], uuid, 128, ...inOrder(heard)),
    );
  await fault(`PUT ${members()}`, { hold: true });
  const held = give(41, 'M');
  await vi.waitFor(async () => expect(await changesSent()).toHaveLength(1));
  expect(await give(42, 'S')).toHaveProperty('success');
  const left = ask((heard) =>
    itemMembershipActions.deleteItemMemberships([createAgentIsrl(0, ME)], uuid, 128, ...inOrder(heard)),
  );
  await service.control('POST', 'release', {});
  await Promise.all([held, left]);
  expect((await changesSent()).map(({ method }: { method: string }) => method)).toEqual([
    'PUT',
    'PUT',
    'DELETE',
  ]);
  expect(
    service
      .getState()
      .cases.get(uuid)
      ?.members.find(({ agent_id }) => agent_id === 41)?.role,
  ).toBe('M');
});

test('status and publication reach the store', async () => {
  const setting = () => itemSettingSelectors.itemSetting(store.getState(), { itemIsrl });
  store.dispatch(itemMembershipActions.updateItemStatus(uuid, 'SUB'));
  await vi.waitFor(() => expect(setting()?.status).toBe('SUB'));
  store.dispatch(itemMembershipActions.publishItem(uuid, [], 'PUB'));
  await vi.waitFor(() => expect(setting()?.publishedAt).toBeTruthy());
  store.dispatch(itemMembershipActions.unpublishItem(uuid));
  await vi.waitFor(() => expect(setting()?.publishedAt).toBeFalsy());
});
