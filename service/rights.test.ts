// Who may do what, across all areas.
import { randomUUID } from 'node:crypto';
import { areas } from './areas';
import { talkOf } from './areas/chats/records';
import { finalInsightOf, questionsOf } from './areas/insights/records';
import { isrlText } from './isrl';
import { type Method, V2, V3 } from './router';
import type { JsonRecord } from './shape';
import { startTestService } from './testing';

const service = await startTestService();
afterAll(() => service.close());

/**
 * Only the ids are fixed here; the roles come from the members that makeCase sets. The stranger
 * and the expert are not among them, and the expert appears only as the giver of the answer.
 */
const [CREATOR, COLLABORATOR, VIEWER, SOLVER, STRANGER, EXPERT] = [51, 42, 43, 44, 45, 40];
const user = (id: number) => isrlText('user', id);
/**
 * Signs in anew for each call, so no token has to outlive the reset between tests.
 */
const as = async (id: number, method: Method, path: string, body?: object) =>
  service.call(method, path, body, await service.signIn({ id }));

/** Whatever it says holds the word "secret", and its answers the word "spoiler". */
async function makeCase(fields: JsonRecord) {
  // Held, so that no made-up player adds something of its own while the case is being read.
  await service.control('POST', 'players', { do: 'hold' });
  const made = await service.control('POST', 'cases', {
    title: 'A secret title',
    item_type: 'CC',
    creator_id: CREATOR,
    members: [
      [COLLABORATOR, 'COL'],
      [VIEWER, 'V'],
      [SOLVER, 'S'],
    ],
    findings: ['A secret finding'],
    questions: [
      {
        title: 'A secret question',
        accepted: ['Accepted spoiler'],
        answers: [{ by: EXPERT, terms: ['Given spoiler'], reason: 'Reasoned spoiler' }],
        teachingPoints: [{ text: 'Taught spoiler' }],
        synthesis: 'Summed up spoiler',
      },
    ],
    talk: [{ by: CREATOR, text: 'A secret message', reactions: [[CREATOR, '👍']] }],
    panelSize: 3,
    ...fields,
  });
  const state = service.getState();
  const [question] = questionsOf(state, made.uuid);
  const answer = question?.answers.get(user(EXPERT));
  const message = talkOf(state, made.chat_uuid).messages.at(-1);
  const order = state.caseOrders.get(made.uuid)?.order;
  // A part that the case lacks leaves its id undefined. In an address that is refused as
  // malformed, not for want of a right, so the table of forbidden calls below fails on it, while
  // readEverything would pass over it.
  const ids = {
    question: question?.id,
    answer: answer?.id,
    insight: answer && finalInsightOf(answer)?.id,
    rationale: answer?.rationales[0]?.id,
    point: question?.teaching_points[0]?.id,
    message: message?.id,
    reaction: message?.reactions[0]?.id,
    order: order?.id,
  };
  return {
    ...made,
    ids,
    questionIsrl: question?.isrl,
    orderIsrl: order?.isrl,
    item: `/api/v1/128/${made.uuid}`,
  };
}
type Made = Awaited<ReturnType<typeof makeCase>>;

/** The answers of every route that reads, asked with everything by which the case and its parts are known. */
async function readEverything(readerId: number, made: Made) {
  const { uuid, chat_uuid, note_uuid, isrl, orderIsrl, hash, ids } = made;
  // Goes by the parameter names in the paths. All ids are tried wherever an id is wanted, so
  // nobody has to list which kind belongs to which route. A path with a name that is missing here
  // yields no address and is not read.
  const params: Record<string, unknown[]> = {
    uuid: [uuid, chat_uuid, note_uuid],
    isrl: [isrl, orderIsrl],
    hash: [hash],
    id: [-1, ...Object.values(ids)],
  };
  const queries: Record<string, string> = {
    isrl: `isrl=${isrl}`,
    item_isrl: `item_isrl=${isrl}`,
    item_isrls: `item_isrls[]=${isrl}`,
    q: 'q=s',
    limit: 'limit=100',
    expand_fields: 'expand_fields[]=member',
  };
  // Fills the first open place with each known value and calls itself for the rest, so several
  // places give every combination: a path with a uuid and an id makes 3 times 9, or 27 addresses.
  const fill = (path: string): string[] => {
    const [place, name = ''] = /\{(\w+)\}/.exec(path) ?? [];
    return place ? (params[name] ?? []).flatMap((value) => fill(path.replace(place, `${value}`))) : [path];
  };
  // Taken from the areas' own route tables, so a new GET route that needs a sign-in is covered
  // without a change here, as long as its parameters are known above.
  const addresses = areas
    .flatMap(({ routes }) => routes)
    .filter(({ method, open, path }) => method === 'GET' && !open && !path.includes('leaderboards'))
    .flatMap(({ path, query }) => {
      // The value for expand_fields is written as a list, so a route that takes a single text
      // there is asked without it.
      const search = Object.keys(query).flatMap((name) =>
        query[name] === 'text?' && name === 'expand_fields' ? [] : (queries[name] ?? []),
      );
      return fill(path).map((address) => `${address}?${search.join('&')}`);
    });
  const token = await service.signIn({ id: readerId });
  const read = async (address: string) => [
    address,
    JSON.stringify(await service.call('GET', address, undefined, token)),
  ];
  const answers = await Promise.all(addresses.map(read));
  // Gives back addresses and not texts, so a failed test names the routes that let something out.
  return (pattern: RegExp) =>
    answers.filter(([, text = '']) => pattern.test(text)).map(([address]) => address);
}

beforeEach(() => service.control('POST', 'reset'));

// The pattern in each row is what must stay hidden: everything in the private case, but in the
// other two just the answers and what explains them, which hold "spoiler".
test.each([
  ['a stranger reads nothing of a private case', STRANGER, { status: 'DR' }, /secret|spoiler/],
  ['a solver reads no answer of a community case before giving one', SOLVER, {}, /spoiler/],
  ['a stranger reads no answer of a training case', STRANGER, { item_type: 'TC' }, /spoiler/],
])('%s', async (_, readerId, fields, kept) => {
  const made = await makeCase(fields);
  expect((await readEverything(readerId, made))(kept)).toEqual([]);
  // A viewer of the same case must find the same pattern at more than 5 addresses. Without this,
  // an empty list above could also mean that the reads had failed.
  expect((await readEverything(VIEWER, made))(kept).length).toBeGreaterThan(5);
});

test('no answer names an anonymous creator', async () => {
  const name = 'Hidden Person';
  const { id } = await service.control('POST', 'users', { full_name: name });
  // Besides creating the case, the person writes a message, reacts to it and is mentioned in a
  // finding, since a name could slip out by each of these.
  const talk = [{ by: id, text: 'Hello', reactions: [[id, '👍']] }];
  const findings = [`<agent isrl="${user(id)}" ovh="">@${name}</agent> is on call`];
  const fields = { creator_id: id, isAnonymous: true, talk, findings, members: [[COLLABORATOR, 'M']] };
  const made = await makeCase(fields);
  // An isrl consists of word characters, hyphens and equals signs, so it can stand in a pattern
  // unescaped.
  const named = (await readEverything(COLLABORATOR, made))(new RegExp(`${name}|${user(id)}`));
  // Anybody can be looked up as a person.
  expect(named.filter((address) => !/\/users\/\d+\?|\/v2\/user\//.test(address ?? ''))).toEqual([]);

  const invitation = { invited_members: [{ isrl: user(id) }], membership_role: 'COM' };
  expect((await as(COLLABORATOR, 'POST', `${made.item}/members`, invitation)).result).toEqual([]);
  await service.control('POST', 'impact', { user_id: id, net: 5 });
  const gift = { amount: 1, context_isrl: made.isrl };
  await as(id, 'POST', `/market/api/v1/gift/agent/${user(COLLABORATOR)}/`, gift);
  const books = await as(COLLABORATOR, 'GET', `/economy/api/v1/transaction/agent/?context_isrl=${made.isrl}`);
  expect(books.result).toMatchObject([{ agent_orig: user(1) }]);

  const from = await makeCase({ ...fields, panelSize: 0 });
  const { result } = await as(COLLABORATOR, 'POST', `${from.item}/move`, {
    question_isrls: [from.questionIsrl],
  });
  // The question keeps its id when it moves, but its context becomes the new case, so the creator
  // has to stay hidden there too.
  const moved = await as(COLLABORATOR, 'GET', `/api/v1/question/${from.ids.question}/`);
  expect(moved.result.context_isrl_string).toBe(isrlText('case', result.object_id));
  expect(JSON.stringify(moved)).not.toContain(user(id));
});

test('nobody changes what is above their role, or somebody else’s', async () => {
  const { item, isrl, chat_uuid, note_uuid, ids, questionIsrl, orderIsrl } = await makeCase({});
  const chat = `/api/v2/${chat_uuid}/messages`;
  const text = { data: { client_generated_id: randomUUID(), message: 'Hello' } };
  const insight_dict = { client_generated_uuid: randomUUID() };
  const merge_vote_dicts = [{ term_1: 'a', term_2: 'b', relationship: 'TFC' }];
  const terms = { expected_price: 20, num_fulfilled_offers_requested: 1 };
  // Each is tried by the highest role that must not do it.
  const tries: [number, Method, string, object?][] = [
    [VIEWER, 'POST', chat, text],
    [
      VIEWER,
      'POST',
      `/api/v2/messages/${ids.message}/reaction/`,
      { data: { client_generated_id: 'a', chat_item_id: ids.message, reaction: '👍' } },
    ],
    [VIEWER, 'POST', `/api/v1/question/${ids.question}/merge_votes/`, { merge_vote_dicts }],
    [VIEWER, 'POST', `${item}/`, { child_class_id: 48 }],
    [SOLVER, 'POST', `${item}/move`, { question_isrls: [questionIsrl] }],
    [SOLVER, 'POST', `${item}/copy`, {}],
    [SOLVER, 'PUT', `${item}/settings`, { item_setting: { tag_uuids: [] } }],
    [SOLVER, 'POST', `/api/v1/${note_uuid}/title/`, { title: 'Mine' }],
    [SOLVER, 'POST', `/api/v1/context/${isrl}/question/`, { question_dict: {} }],
    [SOLVER, 'PUT', `/api/v1/question/${ids.question}/`, { question_dict: { status: 'DEL' } }],
    [SOLVER, 'PUT', '/api/v1/teaching_points/', { teaching_point_dicts: [{ id: ids.point }] }],
    [SOLVER, 'POST', `${chat}/${ids.message}/convert-to-item/`, {}],
    [COLLABORATOR, 'PUT', `${item}/status`, { item_status: 'DR' }],
    [COLLABORATOR, 'POST', `${item}/unpublish`, {}],
    [
      COLLABORATOR,
      'POST',
      `${item}/members`,
      { invited_members: [{ isrl: user(STRANGER) }], membership_role: 'S' },
    ],
    [COLLABORATOR, 'DELETE', `${item}/members?member_isrls_to_remove[]=${user(SOLVER)}`],
    [COLLABORATOR, 'PUT', `/market/api/v1/context/${isrl}/order`, terms],
    [COLLABORATOR, 'POST', `/market/api/v1/benefit/${orderIsrl}/`, { benefited: true }],
    [
      COLLABORATOR,
      'POST',
      `${V3}/interact/inbox/interaction/delete`,
      { item_isrls: [isrl], delete: true, propagate_to_item_setting: true },
    ],
    [COLLABORATOR, 'PUT', `${chat}/${ids.message}/archive/`, { is_archived: true }],
    [COLLABORATOR, 'DELETE', `/api/v2/reaction/${ids.reaction}/`],
    [CREATOR, 'PUT', `/api/v1/insight/${ids.insight}/`, { insight_dict }],
    [CREATOR, 'PUT', '/api/v1/rationale/', { rationale_dicts: [{ id: ids.rationale }] }],
    [
      CREATOR,
      'PUT',
      '/api/v1/question_insight/',
      { question_insight_dicts: [{ id: ids.answer, status: 'DEL' }] },
    ],
    [CREATOR, 'PUT', `${V2}/users/${SOLVER}`, { user: { about: 'Mine' } }],
    [CREATOR, 'GET', `${V3}/data/visualizations/users/${SOLVER}/feed`],
    [CREATOR, 'GET', `/cases/api/v1/cme_credit/agent_isrl/${user(SOLVER)}/summary`],
  ];
  const allowed = [];
  // Anything but the refusal for a missing right counts as allowed: a success, which has no first
  // error, but also a malformed call or an object that was not found. The calls run one after
  // another, since one that got through could change the case for the next.
  for (const call of tries) if ((await as(...call)).errors[0]?.code !== 'CVN-ERR-56') allowed.push(call);
  expect(allowed).toEqual([]);
});

test('no way of joining shows a training case’s answers, or pays for those that were read', async () => {
  // COM is asked for in both joins; the training case must answer with S all the same, even to a
  // link that its creator made.
  const join = { member_class_id: 0, member_object_id: STRANGER, membership_role: 'COM' };
  const training = await makeCase({ item_type: 'TC' });
  const link = await as(CREATOR, 'GET', `/kvou/api/v1/url?expiring=true&isrl=${training.isrl}`);
  // Takes all that follows "et=", so it counts on no other parameter coming after it in the link.
  const et = link.result.split('et=')[1];
  expect((await as(STRANGER, 'POST', `${training.item}/join`, { ...join, et })).result.role).toBe('S');

  const { item, isrl } = await makeCase({});
  // Joining opens the answers and leaving drops the membership, so the refusal of the offer must
  // rest on something that outlasts being a member.
  await as(STRANGER, 'POST', `${item}/join`, join);
  await as(STRANGER, 'DELETE', `${item}/members?member_isrls_to_remove[]=${user(STRANGER)}`);
  expect((await as(STRANGER, 'GET', `/market/api/v1/item/${isrl}/offer`)).errors).toMatchObject([
    { code: 'CVN-MARKET-ERR-3' },
  ]);
});

test('a new account inherits nothing of a deleted one', async () => {
  const { id } = await service.control('POST', 'users');
  await as(id, 'DELETE', `${V3}/users/${id}`);
  // The deleted account was the newest, so an id computed as the highest in use plus one would be
  // handed out again here, along with whatever is still stored under it.
  expect((await service.control('POST', 'users')).id).not.toBe(id);
});
