/*
 * Tests the whole way of an answer against a running service, over HTTP and sockets: who may see
 * what and when, how answers are scored and counted, and what becomes of them when a case is
 * copied or a question moved. The tests share one service, whose state is reset before each of
 * them. makeCase sets up a case with two answers already in, and begin gives a signed-in user with
 * the calls to answer its first question.
 */
import { randomUUID } from 'node:crypto';
import { io } from 'socket.io-client';
import { isrlText } from '../../isrl';
import type { JsonRecord } from '../../shape';
import { startTestService } from '../../testing';
import { talkOf } from '../chats/records';

const service = await startTestService();
beforeEach(() => service.control('POST', 'reset'));
afterAll(() => service.close());

/**
 * User ids. Cases made without a creator_id are expected to belong to 43, on which the tests of
 * anonymity and of the push rely.
 */
const [SOLVER, COLLEAGUE, CREATOR] = [7, 12, 43];

/**
 * Two solvers have already answered, so one more makes three and the scores come in thirds. Only
 * the first accepted name is expected in the list without a vote. The second answer has an empty
 * reason.
 */
const QUESTION = {
  title: 'Diagnosis?',
  accepted: ['Gout', "Garrod's disease"],
  teachingPoints: [{ text: 'Aspirate the joint.' }],
  synthesis: 'All say gout.',
  answers: [
    { by: 40, terms: ['Gout', 'Sepsis'], reason: 'The first toe.' },
    { by: 41, terms: ['Podagra'], reason: '' },
  ],
};

/**
 * The given fields come last and replace the defaults; `questions: []` makes a case without any.
 */
const makeCase = (fields: JsonRecord = {}) =>
  service.control('POST', 'cases', {
    title: 'A hot toe',
    findings: ['a', 'b', 'c'],
    questions: [QUESTION],
    ...fields,
  });

/** A user who has begun the case. */
async function begin(userId: number, { isrl }: { isrl: string }) {
  const token = await service.signIn({ id: userId });
  const call = (method: Parameters<typeof service.call>[0], path: string, body?: unknown) =>
    service.call(method, `/api/v1/${path}`, body, token);
  // Takes the first question only, so the case must have one by the time begin is called.
  const [answer] = (await call('GET', `context/${isrl}/?allow_preview=false`)).result.question_insights;
  // `seen` tells how many of the three findings were known at this point: 2 gives a and b. The
  // titles serve as uuids of the terms, so a title may stand only once in an insight.
  const insight = (terms: string[], seen: number, final_answer = false) => ({
    insight_dict: {
      client_generated_uuid: randomUUID(),
      final_answer,
      observation_ids: ['a', 'b', 'c'].slice(0, seen),
    },
    insight_element_dicts: terms.map((title, position) => ({
      client_generated_uuid: title,
      title,
      position,
    })),
  });
  const say = (...what: Parameters<typeof insight>) =>
    call('POST', `question_insight/${answer.id}/insight/`, insight(...what));
  // The order is needed: submitting is refused without a final insight, and the case cannot be
  // handed in while a question is open. Gives the reply to the handing in.
  const finish = async (terms: string[]) => {
    await say(terms, 3, true);
    await call('POST', 'rationale/', {
      rationale_dicts: [{ question_insight_id: answer.id, text: 'Because.' }],
    });
    await call('PUT', 'question_insight/', { question_insight_dicts: [{ id: answer.id, status: 'F' }] });
    return call('POST', `context/${isrl}/finalize/`, {});
  };
  const question = `question/${answer.question_id}`;
  const collective = async () => (await call('GET', `${question}/collective/`)).result;
  return { token, call, answer, question, insight, say, finish, collective };
}

const ranking = ({ data }: { data: { elements: { label: string; score: number }[] } }) =>
  data.elements.map(({ label, score }) => [label, score]);

test('a solver learns nothing of the answers before their own are in', async () => {
  const item = await makeCase();
  const { call, answer, question, finish } = await begin(SOLVER, item);
  const secrets = [
    `${question}/collective/`,
    `${question}/solutions/`,
    `${question}/merge_votes/`,
    `context/${item.isrl}/${question}/synthesis/?core_only=true`,
    `question_insight/${answer.id}/impact/`,
  ];
  // A reply without errors gives undefined, so one list of codes tells for every path whether it
  // is closed or open.
  const codes = () => Promise.all(secrets.map(async (path) => (await call('GET', path)).errors[0]?.code));

  expect(await codes()).toEqual(secrets.map(() => 'CVN-ERR-56'));
  // What a solver gets at the start must hold neither the answer nor the teaching point.
  expect(JSON.stringify(answer)).not.toMatch(/Gout|Aspirate/);
  expect((await call('POST', `context/${item.isrl}/finalize/`, {})).errors[0].title).toBe(
    'A question is still open',
  );

  expect(JSON.stringify(await finish(['Gout']))).toContain('Aspirate');
  expect(await codes()).toEqual(secrets.map(() => undefined));
  // Having answered opens the collective, but not the creator's view of the case.
  expect((await call('GET', `context/${item.isrl}/creator/`)).errors[0].code).toBe('CVN-ERR-56');
});

// Each row gives the terms after the first and second finding, the terms in the end, and the
// expected accuracy and efficiency. Efficiency falls from 30 to 20 to 10 the later the right term
// first appears, and a wrong end leaves nothing of it. 'gout ' and the curly apostrophe check that
// spelling does not matter.
test.each([
  ['right from the start', [['gout '], ['Gout']], ['Gout'], 30, 30],
  [
    'right after the second finding, by another accepted name',
    [['Sepsis'], ['Gout']],
    ['Garrod’s disease'],
    30,
    20,
  ],
  ['second on the list, and only in the end', [[], []], ['Sepsis', 'Gout'], 24, 10],
  ['right at first and wrong in the end', [['Gout'], ['Gout']], ['Sepsis'], 0, 0],
])('an answer that is %s is scored', async (_, onTheWay, final, accuracy, efficiency) => {
  const { call, answer, say, finish } = await begin(SOLVER, await makeCase());
  // One after the other, since the score depends on what was said at which finding. The first list
  // goes with one finding, the second with two; finish then sends all three.
  for (const [index, terms] of onTheWay.entries()) await say(terms, index + 1);
  await finish(final);
  const { data } = (await call('GET', `question_insight/${answer.id}/impact/`)).result;
  expect(data.elements).toEqual([
    { label: 'Accuracy', value: accuracy },
    { label: 'Efficiency', value: efficiency },
  ]);
});

test('an answer can be changed by nobody else, and in a training case not after the solution was seen', async () => {
  const item = await makeCase();
  const { call, answer, insight, say, finish, collective } = await begin(SOLVER, item);
  const other = await begin(COLLEAGUE, item);
  const path = `question_insight/${answer.id}/insight/`;
  // The body is a valid one, so it is the ownership of the answer that gets the call refused.
  expect((await other.call('POST', path, insight(['Gout'], 1))).errors[0].code).toBe('CVN-ERR-56');

  await finish(['Sepsis']);
  const before = await collective();
  expect((await say(['Gout'], 1, true)).errors[0].title).toBe('Already submitted');
  // Unlike the plain call above, amending after submission replies without an error. The
  // comparison that follows shows that 'Gout' was nevertheless not taken over.
  expect(
    (await call('POST', `${path}amend/`, { ...insight(['Gout'], 1), rationale_dicts: [] })).errors,
  ).toEqual([]);
  expect(await collective()).toEqual(before);
});

test('the collective follows the final answers and the merge votes', async () => {
  const { call, question, finish, collective } = await begin(SOLVER, await makeCase());
  await finish(['Sepsis', 'GOUT']);
  const plain = await collective();
  // The answers are Gout, Sepsis; Podagra; and Sepsis, GOUT. Gout gets (1 + 1/2) / 3 = 0.5, Sepsis
  // (1/2 + 1) / 3 = 0.5 and Podagra 1 / 3. Gout leads at equal scores because the intended answer
  // is listed first.
  expect(ranking(plain)).toEqual([
    ['Gout', 0.5],
    ['Sepsis', 0.5],
    ['Podagra', 0.33],
  ]);
  expect(plain.garnishes).toMatchObject([
    { solution_ranking: 1, user_ranking: 2 },
    { solution_ranking: null, user_ranking: 1 },
    { solution_ranking: null, user_ranking: null },
  ]);

  // Votes that point at each other must not send the count in a circle.
  const merge_vote_dicts = [
    ['Gout', 'Podagra'],
    ['Podagra', 'Gout'],
  ].map(([term_1, term_2]) => ({ term_1, term_2, relationship: 'TFC' }));
  await call('POST', `${question}/merge_votes/`, { merge_vote_dicts });
  const merged = await collective();
  // Podagra's third goes to Gout: 0.5 + 0.33 makes 0.83. The second vote changes nothing.
  expect(ranking(merged)).toEqual([
    ['Gout', 0.83],
    ['Sepsis', 0.5],
  ]);
  // 'GOUT' is missing here because it is only another spelling, while Podagra is a name of its
  // own.
  expect(merged.data.elements[0].subelements).toEqual([{ label: 'Gout' }, { label: 'Podagra' }]);
});

test('nothing names an anonymous solver or creator to others, even after they have left', async () => {
  const item = await makeCase({ isAnonymous: true });
  const hidden = await begin(COLLEAGUE, item);
  // Joining comes first because the membership it returns is needed to hide the name.
  const { result: member } = await hidden.call('POST', `128/${item.uuid}/join`, {
    member_class_id: 0,
    member_object_id: COLLEAGUE,
  });
  await hidden.call('PUT', `128/${item.uuid}/members`, {
    item_memberships: [{ id: member.id, is_anonymous: true }],
  });
  await hidden.finish(['Gout']);
  const leaving = encodeURIComponent(isrlText('user', COLLEAGUE));
  // Leaves after having answered, so the anonymity has to outlast the membership.
  const left = await hidden.call('DELETE', `128/${item.uuid}/members?member_isrls_to_remove[]=${leaving}`);
  expect(left.errors).toEqual([]);

  const { call, question, finish, collective } = await begin(SOLVER, item);
  // The calls run in this order, and finish must be the first: the other two are closed to the
  // solver until their own answer is in.
  const told = [await finish(['Gout']), await collective(), await call('GET', `${question}/solutions/`)];
  for (const id of [COLLEAGUE, CREATOR]) {
    const { full_name } = await service.control('POST', 'users', { id });
    // Looks for the name, the identifier and the start of an image name. The quotes and the
    // underscore close the number, so that 12 is not found in 123.
    for (const name of [full_name, `"${isrlText('user', id)}"`, `person-${id}_`])
      expect(JSON.stringify(told)).not.toContain(name);
  }
  // The hidden solver is still counted, under the negative id of their membership and with no
  // other field.
  expect(told[1].data.collaborators).toContainEqual({ id: -member.id, is_anonymous: true });
});

test('a new answer is pushed to those in the room who may know it', async () => {
  const item = await makeCase();
  const listen = async (token: string) => {
    // Each listener needs a connection of its own. Without forceNew the client could share one for
    // the same address, and with it the first user's token.
    const socket = io(service.url, {
      query: { 'Auth-Token': token },
      transports: ['websocket'],
      forceNew: true,
    });
    onTestFinished(() => void socket.close());
    // One number for each push, so the list shows both how often something came and how many
    // solvers it named.
    const heard: number[] = [];
    socket.on('insight/v1/get_collective/question', ({ result }) =>
      heard.push(result.data.collaborators.length),
    );
    // Serves twice: to enter the room, and later as a call whose reply shows that earlier pushes
    // have arrived.
    const join = () => socket.emitWithAck('insight/v1/join_insight', { context_isrl: item.isrl });
    await join();
    // An acknowledgement comes after all that was sent before it.
    return () => join().then(() => heard);
  };
  const creator = await listen(await service.signIn({ id: CREATOR }));
  const stillSolving = await listen((await begin(COLLEAGUE, item)).token);
  await (await begin(SOLVER, item)).finish(['Gout']);
  // Exactly one push for the whole of finish, naming the two earlier solvers and the new one.
  // Saving the final insight alone must send nothing.
  expect(await creator()).toEqual([3]);
  // In the same room, but their own answer is not in yet.
  expect(await stillSolving()).toEqual([]);
});

test('above its answer in the chat stands a question, also one that was written in the editor', async () => {
  const item = await makeCase({ item_type: 'CC', creator_id: CREATOR, findings: [], questions: [] });
  // The '<' would come out changed if the title were treated as markup on its way to the chat.
  const question_dict = { title: 'Is it <3 days old?', status: 'F' };
  const path = `/api/v1/context/${item.isrl}/question/`;
  // The question is asked before the solver begins, because begin needs one to answer.
  await service.call('POST', path, { question_dict }, await service.signIn({ id: CREATOR }));
  await (await begin(SOLVER, item)).finish(['Yes']);
  const [question, answer] = talkOf(service.getState(), item.chat_uuid).messages;
  expect(question?.message).toBe('Is it <3 days old?');
  expect(answer).toMatchObject({ created_by_isrl: isrlText('user', SOLVER), parent_id: question?.id });
});

test('a question that moves to a new case takes its answers along, and a copy gets none', async () => {
  const item = await makeCase({ item_type: 'CC', creator_id: SOLVER });
  const { call, answer, collective } = await begin(SOLVER, item);
  // Reads the questions of the case that a copy or a move has returned, through the creator's
  // view, which SOLVER may use as the creator of this case.
  const questionsOf = async ({ result }: { result: { object_id: string } }) =>
    (await call('GET', `context/${isrlText('case', result.object_id)}/creator/`)).result.question_insights;

  // The copy has to be made before the move, which leaves the original case without its question.
  const [copied] = await questionsOf(await call('POST', `128/${item.uuid}/copy`, {}));
  expect(copied.question.title).toBe(QUESTION.title);
  expect((await call('GET', `question/${copied.question_id}/collective/`)).result.data.collaborators).toEqual(
    [],
  );

  const moved = await call('POST', `128/${item.uuid}/move`, {
    item_type: 'CC',
    question_isrls: [answer.question.isrl],
  });
  // The id is the same as before, so this is the question itself and not a new one like the copied
  // one.
  expect(await questionsOf(moved)).toMatchObject([{ question_id: answer.question_id }]);
  // The answers of 40 and 41 came along. The mover's own was never submitted and does not count.
  expect((await collective()).data.collaborators).toHaveLength(2);
  expect((await call('GET', `context/${item.isrl}/creator/`)).result.question_insights).toEqual([]);
});
