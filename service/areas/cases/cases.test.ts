/*
 * Exercises the case routes through a running service, signed in as numbered users. One service
 * serves all the tests, so state stays between them; most tests make a fresh case with makeCase
 * and work on that alone. A refused call shows up as a null result with errors rather than as a
 * thrown exception, which is why many checks expect null.
 */
import { isrlText } from '../../isrl';
import type { JsonRecord } from '../../shape';
import { startTestService } from '../../testing';

let service: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.close());

/**
 * The first four get their roles in makeCase; 45 is left out of the case, so that it can stand for
 * somebody without any access.
 */
const [CREATOR, MANAGER, COLLABORATOR, SOLVER, STRANGER] = [41, 42, 43, 44, 45];
const user = (id: number) => isrlText('user', id);

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';
const as = async (id: number, method: Method, path: string, body?: object) =>
  service.call(method, path, body, await service.signIn({ id }));

/**
 * The given fields are spread last and so replace the defaults: { status: 'PUB' } makes a
 * published case instead of a draft.
 */
const makeCase = async (fields: JsonRecord = {}) => {
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    item_type: 'CC',
    status: 'DR',
    creator_id: CREATOR,
    members: [
      [MANAGER, 'M'],
      [COLLABORATOR, 'COL'],
      [SOLVER, 'S'],
    ],
    findings: ['39 degrees', 'Sodium <130'],
    ...fields,
  });
  const path = `/api/v1/128/${made.uuid}`;
  // This list is read once, while nobody is anonymous yet. Hiding a member later changes their
  // object_id, so idOf would not find them in a newer list.
  const members: { id: number; object_id: number }[] = (await as(CREATOR, 'GET', `${path}/members`)).result;
  return {
    ...made,
    path,
    idOf: (userId: number) => members.find(({ object_id }) => object_id === userId)?.id,
  };
};

test('a stranger learns nothing of a private case', async () => {
  const { path, note_uuid, isrl } = await makeCase();
  const structure = (await as(STRANGER, 'GET', `${path}/item_structure`)).result;
  expect(structure).toMatchObject({ allowed_actions: [] });
  // toMatchObject lets additional fields pass, so the whole text is searched for names of fields
  // that would give something away.
  expect(JSON.stringify(structure)).not.toMatch(/member|children|created_by/);
  for (const address of [
    `/api/v1/${note_uuid}`,
    `${path}/members`,
    `${path}/settings`,
    `/kvou/api/v1/url?expiring=true&isrl=${isrl}`,
  ])
    expect((await as(STRANGER, 'GET', address)).errors).toMatchObject([{ code: 'CVN-ERR-56' }]);
});

// Each row gives who acts, on whom, the change and whether it is allowed. Both the old and the new
// role count: a manager fails on the creator because of the role that would be taken away, though
// 'S' is below their own.
test.each([
  ['a manager promotes a solver', MANAGER, SOLVER, { role: 'M' }, true],
  ['a manager gives a role above their own', MANAGER, SOLVER, { role: 'A' }, false],
  ['a manager demotes the creator', MANAGER, CREATOR, { role: 'S' }, false],
  ['a collaborator gives a role', COLLABORATOR, SOLVER, { role: 'COM' }, false],
  ['a solver promotes themselves', SOLVER, SOLVER, { role: 'COL' }, false],
  ['a solver hides themselves', SOLVER, SOLVER, { is_anonymous: true }, true],
  ['a solver hides another', SOLVER, MANAGER, { is_anonymous: true }, false],
])('%s', async (_name, by, whom, change, isAllowed) => {
  const { path, idOf } = await makeCase();
  const { result } = await as(by, 'PUT', `${path}/members`, {
    item_memberships: [{ id: idOf(whom), ...change }],
  });
  expect(result).toEqual(isAllowed ? [expect.objectContaining(change)] : null);
});

test('an anonymous member is named to nobody else, and can be removed by the id that stands for them', async () => {
  const { path, idOf, isrl } = await makeCase();
  const id = idOf(SOLVER) ?? 0;
  await as(SOLVER, 'PUT', `${path}/members`, { item_memberships: [{ id, is_anonymous: true }] });
  // The creator's attempt to reveal the member is passed over without an error; the list below
  // shows that it had no effect.
  await as(CREATOR, 'PUT', `${path}/members`, { item_memberships: [{ id, is_anonymous: false }] });
  const listed = async () => (await as(CREATOR, 'GET', `${path}/members?expand_fields[]=member`)).result;
  const remove = (whom: number) =>
    as(CREATOR, 'DELETE', `${path}/members?member_isrls_to_remove[]=${user(whom)}`);

  // Removing by the real id must change nothing, or it would confirm who the anonymous member is.
  await remove(SOLVER);
  expect(await listed()).toContainEqual(
    expect.objectContaining({
      id,
      object_id: -id,
      member: expect.objectContaining({ full_name: 'Anonymous' }),
    }),
  );
  const records = await as(
    CREATOR,
    'GET',
    `/apps/user/api/v1/member-dicts-for-item-isrls/?item_isrls[]=${isrl}`,
  );
  expect(records.result[isrl]).not.toContainEqual(expect.objectContaining({ id: SOLVER }));

  // The negative membership id is what the list shows in place of the user id, and it is accepted
  // for removal.
  await remove(-id);
  expect(await listed()).not.toContainEqual(expect.objectContaining({ id }));
});

// A draft gives a stranger nothing without a link. A collaborator's link gives at most 'COL', so
// asking for 'CR' yields 'COL', while a solver's link passes on only 'S'. A published case needs
// no link: asking for 'M' is cut to 'COM', and asking for nothing counts as 'S'.
test.each([
  ['DR', undefined, 'COL', undefined],
  ['DR', COLLABORATOR, 'CR', 'COL'],
  ['DR', SOLVER, 'COL', 'S'],
  ['PUB', undefined, 'M', 'COM'],
  ['PUB', undefined, undefined, 'S'],
])('joining a case of status %s with the link of %s as %s gives %s', async (status, linkOf, asked, role) => {
  const { path, isrl } = await makeCase({ status });
  const link = linkOf && (await as(linkOf, 'GET', `/kvou/api/v1/url?expiring=true&isrl=${isrl}`)).result;
  const join = {
    member_class_id: 0,
    member_object_id: STRANGER,
    membership_role: asked,
    et: link?.split('et=')[1],
  };
  // A refusal has a null result, which the optional chaining turns into the undefined expected by
  // the first row.
  expect((await as(STRANGER, 'POST', `${path}/join`, join)).result?.role).toBe(role);
  // The token is for that one case.
  expect((await as(STRANGER, 'POST', `${(await makeCase()).path}/join`, join)).result).toBeNull();
});

test('the same people find their discussion again, in any order, and others do not', async () => {
  const find = async (by: number, others: number[], create: boolean) => {
    const agents = others.map((id) => `collaborating_agents[]=${user(id)}`).join('&');
    return (await as(by, 'GET', `/api/v1/?${agents}&create_if_none=${create}&auto_add_default_agents=true`))
      .result;
  };
  // Users 50 to 55 appear in no other test here, so the first search is bound to find nothing.
  expect(await find(50, [51, 54], false)).toBeNull();
  const { object_id } = await find(50, [51, 54], true);
  // Although creating is allowed, another participant naming the others in a different order gets
  // the same item. The default agent added with it does not count as one of the people.
  expect(await find(54, [51, 50], true)).toMatchObject({ object_id });
  expect(await find(50, [51, 54, 55], false)).toBeNull();
});

test('a card shows the photos of a case, from its editor and from the app', async () => {
  const { note_uuid, isrl } = await makeCase();
  // The first picture has only snake_case names, the second carries camelCase names as well, and
  // the PDF must not appear on the card.
  const media = [
    { mime_type: 'image/png', media_type: 1, original: '/1.png' },
    { mimeType: 'image/png', mediaType: 1, media_type: 1, original: '/2.png' },
    { mimeType: 'application/pdf', mediaType: 3, media_type: 3, original: '/3.pdf' },
  ];
  const finding = { title: '', entities: [{ media }] };
  await as(CREATOR, 'POST', `/api/v1/${note_uuid}/finding/`, { finding });
  const filters = JSON.stringify({ context_isrls: [isrl] });
  const path = `/apps/cases/api/v3/data/visualizations/users/-1/feed?feed_filters=${filters}`;
  const [card] = (await as(CREATOR, 'GET', path)).result.items;
  expect(card.media).toEqual([{ orig_url: '/1.png' }, { orig_url: '/2.png' }]);
});

test('findings are revealed in their order, shown escaped, and changed only by the authors', async () => {
  const { note_uuid } = await makeCase();
  const add = (by: number) =>
    as(by, 'POST', `/api/v1/${note_uuid}/finding/`, {
      finding: { title: '', entities: [{ text: ' ' }, { text: 'Rash' }] },
    });
  expect((await add(SOLVER)).result).toBeNull();
  // The blank entity becomes no finding: the two planted ones and 'Rash' make three, and each id
  // stands at the same place as its text.
  const { simple_json, observation_ids } = (await add(COLLABORATOR)).result;
  expect(simple_json[1]).toMatchObject(
    ['39 degrees', 'Sodium &lt;130', 'Rash'].map((text, place) => ({ text, id: observation_ids[place] })),
  );
});
