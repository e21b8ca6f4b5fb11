/*
 * Runs the chats through a real service: calls and sockets as users make them, and control calls
 * that plant cases and steer the players. One service lasts for the whole run, so each test makes
 * a case of its own and looks for that case's ids or texts. open makes a case and signs three
 * users in, ask puts a question to the AIs, and moveOut gives a question its own case. Most
 * scenarios write as one user and then read as another, because what a reader may see is the
 * point.
 */
import { randomUUID } from 'node:crypto';
import { io } from 'socket.io-client';
import { isrlText, readIsrlOf } from '../../isrl';
import { startTestService } from '../../testing';
import { openQuestionsOf } from '../insights/records';

/**
 * Shared by all tests, so cases made by earlier ones are still there. Assertions on feeds and
 * searches therefore look for the isrl of their own case.
 */
const service = await startTestService();
afterAll(() => service.close());

/**
 * Makes a conversation of user 7 with 40 and 41, unless fields say otherwise, as they are spread
 * last. member is user 40, who belongs to the case only as long as the given members include 40.
 * stranger is user 8, who is not in the default list.
 */
const open = async (fields: object = {}) => {
  const members = [
    { user_id: 40, role: 'COM' },
    { user_id: 41, role: 'COM' },
  ];
  const made = await service.control('POST', 'cases', {
    title: 'Ward',
    item_type: 'D',
    creator_id: 7,
    members,
    ...fields,
  });
  const as = async (id: number) => {
    const token = await service.signIn({ id });
    const call = (method: 'GET' | 'POST' | 'PUT' | 'DELETE', path = '', body?: object) =>
      service.call(method, `/api/v2/${made.chat_uuid}/messages${path}`, body, token);
    // parent_id puts the message below another one, while threaded_sibling_id puts it beside one
    // in a thread. The fresh client id makes equal texts separate messages, which would otherwise
    // count as one sent twice.
    const write = async (message: string, parent_id?: number, threaded_sibling_id?: number) => {
      const data = { client_generated_id: randomUUID(), message, parent_id };
      return (await call('POST', '', { data, threaded_sibling_id })).result;
    };
    return { call, write };
  };
  return { made, creator: await as(7), member: await as(40), stranger: await as(8) };
};

test('whoever hides is named to nobody else, neither as an author nor in what others write', async () => {
  // Carries the isrl of user 7 and two forms of the name, so each of them would show up if the
  // mention went out unchanged.
  const mention = `<agent isrl="${isrlText('user', 7)}" ovh="maya">@Maya L.</agent>`;
  const { creator, member, made } = await open({
    isAnonymous: true,
    title: `With ${mention}`,
    members: [
      [40, 'COM'],
      [12, 'COM'],
    ],
  });
  // User 12 is a third member, who neither hides nor writes and so sees what the others are shown.
  const token = await service.signIn({ id: 12 });
  const socket = io(service.url, {
    query: { 'Auth-Token': token },
    transports: ['websocket'],
    forceNew: true,
  });
  onTestFinished(() => void socket.close());
  // Gathers socket events and the answers to calls in one list, so that a single search covers
  // every channel.
  const told: unknown[] = [];
  // Attached before joining, so that no event of the chat is missed.
  socket.onAny((...event) => told.push(event));
  const join = () => socket.emitWithAck('chat/join_chat_v2', { chat_uuid: made.chat_uuid });
  await join();
  await creator.write('Hello');
  await member.write(`Marvellous, ${mention}`);
  // An acknowledgement comes after all that was sent before it.
  await join();
  for (const path of [
    `/api/v2/${made.chat_uuid}/messages`,
    `/apps/cases/api/v3/data/visualizations/users/-1/feed?feed_filters=${JSON.stringify({ context_isrls: [made.isrl] })}`,
    '/api/v2/item/?q=marvellous',
  ])
    told.push(await service.call('GET', path, undefined, token));
  // As one text, a trace is found however deep it is nested. The count of four shows that the
  // message did arrive on each channel; without it, empty answers would pass as well.
  const seen = JSON.stringify(told);
  // In the event, the chat, the feed and the search.
  expect(seen.match(/Marvellous/g)).toHaveLength(4);
  for (const trace of [isrlText('user', 7), 'Maya', 'maya', 'person-7']) expect(seen).not.toContain(trace);
  // A search by the hidden name must not find the case either, since a hit would tell who is in
  // it.
  const { result } = await service.call('GET', '/api/v2/item/?q=maya', undefined, token);
  expect(JSON.stringify(result)).not.toContain(made.isrl);
});

test('only its author edits a message, a manager may also remove it, and a stranger reads nothing', async () => {
  const { creator, member, stranger } = await open();
  const [ofCreator, ofMember] = [await creator.write('One'), await member.write('Two')];
  // The calls run one after the other, so the message of the member still exists when its edit is
  // refused, and is removed only by the last call.
  const answers = [
    await stranger.call('GET'),
    await creator.call('PUT', `/${ofMember.id}/`, { data: { message: 'Three' } }),
    await member.call('DELETE', `/${ofCreator.id}/`),
    await creator.call('DELETE', `/${ofMember.id}/`),
  ];
  // Three refusals and one success, in the order of the calls. The last call has no errors, so its
  // code is undefined.
  expect(answers.map(({ errors }) => errors[0]?.code)).toEqual([
    'CVN-ERR-56',
    'CVN-ERR-56',
    'CVN-ERR-56',
    undefined,
  ]);
});

test.each([
  ['a colleague', 'user', 41],
  ['the AI', 'machine', 1],
] as const)(
  '%s who is mentioned answers in the thread, but nobody as whom somebody has signed in',
  async (_, kind, agent) => {
    const { creator } = await open();
    const mention = (isrl: string) => creator.write(`<agent isrl="${isrl}">@You</agent>?`);
    // Holds the answers back, so that the steps below decide when they come.
    await service.control('POST', 'players', { do: 'hold' });
    // User 40 was signed in by open and must not be answered for. User 41 and the AI were not.
    await mention(isrlText('user', 40));
    const { id } = await mention(isrlText(kind, agent));
    // Two messages mention somebody, yet only one player may be waiting. The next step lets the
    // answer through.
    expect(await service.control('POST', 'players', { do: 'step' })).toEqual({ waiting: 1 });
    await service.control('POST', 'players', { do: 'step' });
    const items: { id: number; parent_id: number; created_by_isrl: string }[] = (await creator.call('GET'))
      .result;
    // The question's parent_id is taken from the fresh list, because answering may have moved it
    // into a thread after it was posted.
    expect(items.at(-1)).toMatchObject({
      created_by_isrl: isrlText(kind, agent),
      parent_id: items.find((item) => item.id === id)?.parent_id,
    });
  },
);

// The first is a hundred objects deep. The second is valid JSON, but turning the object into a
// string throws, because its own toString is a number.
test.each([
  ['nested without end', `${'{"a":'.repeat(100)}1${'}'.repeat(100)}`],
  ['that cannot be made a text', '{"a":{"toString":1}}'],
])('media %s are refused', async (_, media) => {
  const { creator } = await open();
  const data = { client_generated_id: randomUUID(), media: JSON.parse(media) };
  expect((await creator.call('POST', '', { data })).errors).toMatchObject([
    { title: 'Field not understood' },
  ]);
});

test('a message that names no readable answer keeps nobody from reading the chat', async () => {
  const { creator, member } = await open();
  // '?' can't be read as an isrl. The message is kept as it was sent, and the chat, with the
  // message after it, has to stay readable for others.
  const instruction_messages = [{ instruction_type: 'SHOW_INSIGHT', data: { insight_isrl: '?' } }];
  await creator.call('POST', '', { data: { client_generated_id: randomUUID(), instruction_messages } });
  await creator.write('Hello');
  expect((await member.call('GET')).result).toMatchObject([{ instruction_messages }, { message: 'Hello' }]);
});

/** Asks the AIs in a chat. */
const ask = async (
  { call }: Awaited<ReturnType<typeof open>>['creator'],
  title: string,
  { about, ...fields }: { parent_id?: number; media?: object; about?: number[] } = {},
) => {
  // Orders three answers from AIs. The caller needs enough impact, which is why tests give some to
  // the user who asks.
  const order = { expected_price: 4, num_machines_desired: 3 };
  // about lists the messages that the question refers to; left out, it is undefined and disappears
  // from the JSON. No question_isrl is sent: later steps read it from the returned message.
  const data = { question: { title }, order, selected_chat_item_ids: about };
  const instruction_messages = [{ instruction_type: 'SHOW_QUESTION', data }];
  const message = { client_generated_id: randomUUID(), message: title, instruction_messages, ...fields };
  return (await call('POST', '', { data: message })).result;
};

test('a private talk whose first question was deleted goes by the next one', async () => {
  // Without other members the talk can't go by people. Its title equals the first question, so
  // deleting that question empties it, and the name has to come from what is asked next.
  const { creator } = await open({ title: 'Rash in a gril?', members: [] });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  const { id } = await ask(creator, 'Rash in a gril?');
  await creator.call('DELETE', `/${id}/`);
  await ask(creator, 'Rash in a girl?');
  const token = await service.signIn({ id: 7 });
  // The words fit the misspelt question as well as the corrected one, so the title of the hit
  // shows which of them the talk goes by.
  const { result } = await service.call('GET', '/api/v2/item/?q=rash+in+a', undefined, token);
  expect(result[0].hits).toMatchObject([{ title: 'Rash in a girl?' }]);
});

test('a question that is deleted or archived in the chat of a draft, while the AIs answer it, is not posted', async () => {
  const { creator, made } = await open({ item_type: 'CC', status: 'DR' });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  // Keeps the AIs from finishing, so that the messages are removed while the questions are still
  // being answered.
  await service.control('POST', 'players', { do: 'hold' });
  const named = await ask(creator, 'What has Mr. Weber?');
  const [said, other] = [await creator.write('He is 75.'), await creator.write('Next patient')];
  // Stands below a message that is deleted later, and the question has to survive that.
  await ask(creator, 'What has he?', { parent_id: said.id });
  // Stands below a message that is archived later, and the question has to go with it.
  await ask(creator, 'And Mrs. Weber?', { parent_id: other.id });
  // An answer outlives what it stands below, but not in the archive.
  for (const { id } of [named, said]) await creator.call('DELETE', `/${id}/`);
  await creator.call('PUT', `/${other.id}/archive/`, { is_archived: true });
  // Steps until no player waits, so whatever the AIs were still going to post is in the chat by
  // now.
  while ((await service.control('POST', 'players', { do: 'step' })).waiting > 0);
  const offered = (await creator.call('GET')).result.filter((item: object) =>
    JSON.stringify(item).includes('REQUEST_EXPERTS'),
  );
  // Three questions were asked. One was deleted and one archived with its parent, so a single
  // offer to ask experts is left.
  expect(offered).toHaveLength(1);

  // As an order form does that was opened before.
  const token = await service.signIn({ id: 7 });
  const id = readIsrlOf('question', named.instruction_messages[0].data.question_isrl);
  // Tries to change a question that is gone, which has to be refused and must not bring it back.
  const put = { question_dict: { status: 'F' } };
  const { errors } = await service.call('PUT', `/api/v1/question/${id}/`, put, token);
  expect(errors).toMatchObject([{ title: 'Question removed' }]);
  // Read as the creator, who still gets an entry for each removed question, but without its words.
  const { result } = await service.call('GET', `/api/v1/context/${made.isrl}/creator/`, undefined, token);
  expect(result.question_insights).toMatchObject([
    { question: { title: 'What has he?', status: 'IP' } },
    // Editors that are open take them away.
    { question: { title: '', status: 'DEL' } },
    { question: { title: '', status: 'DEL' } },
  ]);
});

/**
 * Posts a case for everybody as user 7, so it suits cases that this user may post.
 */
const publish = async (uuid: string) => {
  const item_dict = { audience: 'PUB', item_class_id: 128, item_object_id: uuid, tag_uuids: [] };
  return service.call('POST', `/api/v1/128/${uuid}/publish`, { item_dict }, await service.signIn({ id: 7 }));
};
/**
 * Reads as user 8, who is in none of the cases read here, and so gets the findings as a solver
 * does.
 */
const readBySolvers = async (noteUuid: string) =>
  (await service.call('GET', `/api/v1/${noteUuid}`, undefined, await service.signIn({ id: 8 }))).result.value
    .findings;

/** A question of a posted case gets a case of its own. */
const moveOut = async (uuid: string, asking: Awaited<ReturnType<typeof ask>>, ...noteUuids: string[]) => {
  // The question is named by the isrl in the message that asks it, and that message is the one
  // chosen to move. Answers below it follow by themselves.
  const move = {
    question_isrls: [asking.instruction_messages[0].data.question_isrl],
    initial_title: asking.message,
    chat_item_isrls: [asking.isrl],
    note_isrls: noteUuids.map((note) => isrlText('note', note)),
  };
  const token = await service.signIn({ id: 7 });
  const { result } = await service.call('POST', `/api/v1/128/${uuid}/move`, move, token);
  // The new case is posted at once, so that solvers can read it.
  await publish(result.object_id);
  // 44 finds the chat and 48 the main note, which comes before the side notes in the list of
  // children.
  const childOf = (kind: number) =>
    result.children.find(({ class_id }: { class_id: number }) => class_id === kind).object_id;
  const messages = `/api/v2/${childOf(44)}/messages`;
  const { result: moved } = await service.call('GET', messages, undefined, token);
  // Searches the messages as they were right after the move, so a message is named by its text at
  // that time, even if it has been edited since.
  const pathOf = (text: string) =>
    `${messages}/${moved.find(({ message }: { message: string }) => message === text).id}/`;
  return { uuid: result.object_id, noteUuid: childOf(48), pathOf };
};

test('a talk is told as its chat shows it: answers below their questions, and what comes twice, twice', async () => {
  const { creator, member, made } = await open({ item_type: 'CC', status: 'DR' });
  // 'Normal' appears twice on purpose: equal findings must not be merged.
  const entities = ['ECG', 'Normal', 'Echo', 'Normal'].map((text) => ({ text }));
  const token = await service.signIn({ id: 7 });
  await service.call('POST', `/api/v1/${made.note_uuid}/finding/`, { finding: { entities } }, token);
  const pressure = await creator.write('BP 80/45');
  const allergy = await creator.write('Penicillin allergy?');
  // Written beside the allergy question, so the two share a thread, while 'No' goes below the
  // allergy question alone.
  const swallowing = await creator.write('Can she swallow?', undefined, allergy.id);
  await member.write('Yes', undefined, swallowing.id);
  await member.write('No', allergy.id);
  // Repeats a text already said and answers the very first message. This makes its conversation
  // the latest, so it is told last.
  await creator.write('BP 80/45', pressure.id);
  await publish(made.uuid);
  const told = (await readBySolvers(made.note_uuid)).map(({ text }: { text: string }) => text);
  expect(told).toEqual([
    ...entities.map(({ text }) => text),
    // One thread, which keeps its order.
    ...['Penicillin allergy?', 'No', 'Can she swallow?', 'Yes'],
    // A conversation stands where its latest message does.
    ...['BP 80/45', 'BP 80/45'],
  ]);
  // The repeated finding has to stand twice in the chat, just as in the note.
  const { result: shown } = await creator.call('GET');
  expect(shown.filter(({ message }: { message: string }) => message === 'Normal')).toHaveLength(2);
});

test('who has yet to answer reads what was said in a case before it was posted, as it stands by now', async () => {
  const { creator, member, made } = await open({ item_type: 'CC', status: 'DR' });
  // Both ask the AIs later on, the creator here and the member about the rash.
  for (const user_id of [7, 40]) await service.control('POST', 'impact', { user_id, net: 100 });
  const token = await service.signIn({ id: 7 });
  const weight = await member.write('She weighs 16.5 kg.');
  const name = await creator.write('She is Anna Weber.');
  // What is archived in the draft isn't posted, nor is what stands below it.
  const other = await creator.write('Mr. Lang next door?');
  // Stands below a message that is archived before the posting, so neither may reach the solvers.
  await member.write('He has HIV.', other.id);
  const archive = ({ id }: { id: number }) => creator.call('PUT', `/${id}/archive/`, { is_archived: true });
  await archive(other);
  const picture = { id: 'a', original: 'https://media.example/a.jpg' };
  await ask(creator, 'Which dose?', { media: { 'file:a': picture } });
  // The AIs are told of her with the question.
  const attach = async (...entities: object[]) => {
    // Adds a side note with findings of its own and returns its uuid.
    const attached = { child_class_id: 48, return_only_new_item: true, initial_note_data: { entities } };
    return (await service.call('POST', `/api/v1/128/${made.uuid}/`, attached, token)).result.object_id;
  };
  // The side note repeats two messages word for word, and both change after the posting, one by an
  // edit and one by deletion.
  const context = await attach({ text: weight.message }, { text: name.message }, { media: [picture] });
  // An order brings the pictures, too.
  const entities = [{ media: [picture] }];
  await service.call('POST', `/api/v1/${made.note_uuid}/finding/`, { finding: { entities } }, token);
  await publish(made.uuid);
  // Corrects a message from before the posting, so solvers have to read 6.5 and no longer 16.5.
  await member.call('PUT', `/${weight.id}/`, { data: { message: 'She weighs 6.5 kg.' } });
  await creator.call('DELETE', `/${name.id}/`);
  // Later on, this only tidies the chat up.
  await archive(await creator.write('Her kidneys are failing.'));
  // Said after the posting, and it would give an answer away, so it must not show up below.
  await member.write('I would give 500 mg.');
  // The name was deleted, the neighbour archived in the draft, and the last two remarks came after
  // the posting. That leaves the corrected weight and the picture.
  expect(await readBySolvers(made.note_uuid)).toMatchObject([
    { text: 'She weighs 6.5 kg.', media: [] },
    { text: '', media: [picture] },
  ]);
  // Neither text of the side note is still said in the chat: the weight reads differently and the
  // name is gone. Only the picture remains.
  expect(await readBySolvers(context)).toMatchObject([{ text: '', media: [picture] }]);

  // Nor does a question that gets a case of its own leave the patient behind, or what it is about.
  const rash = { ...picture, id: 'b' };
  // A picture with an id of its own, to tell it from the first one.
  const allergy = await member.write('Hives after penicillin.');
  // Names the allergy as what it is about, so that message has to come along although the question
  // doesn't stand below it.
  const next = await ask(member, 'And by mouth?', { media: { 'file:b': rash }, about: [allergy.id] });
  await member.write('I would give syrup.', next.id);
  await creator.write('She likes sugar.', next.id);
  const moved = await moveOut(made.uuid, next, await attach({ text: 'She weighs 6.5 kg.' }));
  // Edited in the first chat after the move, yet the new case has to show it.
  await member.call('PUT', `/${weight.id}/`, { data: { message: 'She weighs 7 kg.' } });
  // The kidneys are told now, as they were mentioned before this question moved, and the later
  // archiving didn't take them away. The member's two suggested treatments are absent, while the
  // creator's remark about sugar is there.
  expect(await readBySolvers(moved.noteUuid)).toMatchObject([
    { text: 'She weighs 7 kg.' },
    { text: 'Which dose?', media: [picture] },
    { text: 'Her kidneys are failing.' },
    { text: 'Hives after penicillin.' },
    { text: 'She likes sugar.' },
    { text: '', media: [rash] },
  ]);

  // What has moved along is corrected and deleted in both chats at once.
  const correction = { data: { message: 'She is diabetic.' } };
  // Edits through the chat of the new case, naming the message by the text it had when it moved.
  await service.call('PUT', moved.pathOf('She likes sugar.'), correction, token);
  // The corrected message keeps its place between the allergy and the picture.
  expect((await readBySolvers(moved.noteUuid)).slice(-3)).toMatchObject([
    { text: 'Hives after penicillin.' },
    { text: 'She is diabetic.' },
    { text: '', media: [rash] },
  ]);
});

test.each([false, true])(
  'a question that has moved is deleted in its own case, and then everywhere (after a tidying up in the first chat: %s)',
  async (isTidiedUp) => {
    const { creator, member, made } = await open({ item_type: 'CC' });
    await service.control('POST', 'impact', { user_id: 40, net: 100 });
    const asking = await ask(member, 'By mouth?');
    // From here on the question is asked in two chats, and its own case is the new one.
    const moved = await moveOut(made.uuid, asking);
    const { question_isrl } = asking.instruction_messages[0].data;
    // A link from the first chat to the case of the question. It has to go as well when the
    // question is deleted, because it is called by the same words.
    const link = [{ instruction_type: 'SHOW_CASE_DEFAULT_PAGE', data: { question_isrl } }];
    const told = { client_generated_id: randomUUID(), message: 'By mouth?', instruction_messages: link };
    await creator.call('POST', '', { data: told });
    // Deleting the message in the first chat only tidies that chat up: the question must stay open
    // in its new case, with or without this step.
    if (isTidiedUp) await member.call('DELETE', `/${asking.id}/`);
    // Experts may be answering it by now.
    expect(openQuestionsOf(service.getState(), moved.uuid)).toHaveLength(1);

    // Deletes the message in the question's own case, which does end the question.
    await service.call('DELETE', moved.pathOf('By mouth?'), undefined, await service.signIn({ id: 7 }));
    expect(openQuestionsOf(service.getState(), moved.uuid)).toEqual([]);
    // Reads the first chat, where neither the old message nor the link may still show the words.
    expect(JSON.stringify(await creator.call('GET'))).not.toContain('By mouth?');
  },
);

// The first title is the whole first line of the question. The second is its beginning with three
// dots: without them, 'Mr. Weber, born' is how the question starts.
test.each(['Mr. Weber, born 1961', 'Mr. Weber, born...'])(
  'a question that is deleted in the chat after the posting is gone for its solvers, with the title "%s"; one that is archived stays',
  async (title) => {
    // The line break matters, because the first title matches the first line only and not the
    // question as a whole.
    const [named, other] = ['Mr. Weber, born 1961\nWhat has he?', 'Which drug?'];
    // The case is posted from the start, so both deletion and archiving happen while solvers can
    // see it.
    const { creator, made } = await open({
      title,
      item_type: 'CC',
      questions: [{ title: named }, { title: other }],
    });
    const { result: messages } = await creator.call('GET');
    const idOf = (text: string) => messages.find(({ message }: { message: string }) => message === text).id;
    await creator.call('DELETE', `/${idOf(named)}/`);
    await creator.call('PUT', `/${idOf(other)}/archive/`, { is_archived: true });
    const solver = await service.signIn({ id: 12 });
    const { result } = await service.call('GET', `/api/v1/context/${made.isrl}/`, undefined, solver);
    // One entry exactly: the deleted question is gone, and the archived one is still to be
    // answered.
    expect(result.question_insights).toMatchObject([{ question: { title: other } }]);
    // The title held the name, so the case may no longer be found by it once the question is
    // deleted.
    const hits = await service.call('GET', '/api/v2/item/?q=weber', undefined, solver);
    expect(JSON.stringify(hits)).not.toContain(made.isrl);

    // Without any, nobody is asked to solve it.
    const home = async () =>
      JSON.stringify(
        await service.call(
          'GET',
          '/apps/cases/api/v3/data/visualizations/project/feed?limit=100',
          undefined,
          solver,
        ),
      );
    // The archived question is still open, so the case is offered until that one is deleted, too.
    expect(await home()).toContain(made.isrl);
    await creator.call('DELETE', `/${idOf(other)}/`);
    expect(await home()).not.toContain(made.isrl);
  },
);

describe('a finding stands in the note and in the chat', () => {
  const openDraft = async () => {
    // One plain finding and one with a detail, because details are nodes in the note but lines of
    // the same message in the chat.
    const findings = ['Fever', { text: 'Labs', details: ['K <3.5'] }];
    const made = await service.control('POST', 'cases', {
      title: 'Ward',
      item_type: 'CC',
      status: 'DR',
      creator_id: 7,
      members: [[40, 'COM']],
      findings,
    });
    // User 7 writes and user 40 reads, so the results are what another member sees and not an echo
    // of the writer's calls.
    const [author, reader] = [await service.signIn({ id: 7 }), await service.signIn({ id: 40 })];
    const noteOf = async () =>
      (await service.call('GET', `/api/v1/${made.note_uuid}`, undefined, reader)).result;
    const chat = `/api/v2/${made.chat_uuid}/messages`;
    // Without data no body is sent, as for a deletion.
    const say = (method: 'POST' | 'PUT' | 'DELETE', path: string, data?: object) =>
      service.call(method, `${chat}${path}`, data && { data }, author);
    type Shown = { id: number; message: string; chat_item_type: string; deleted_at: string | null };
    // Leaves out threads, which have no words of their own, and deleted messages, which the chat
    // still returns.
    const messages = async (): Promise<Shown[]> =>
      (await service.call('GET', chat, undefined, reader)).result.filter(
        ({ chat_item_type, deleted_at }: Shown) => chat_item_type !== 'T' && !deleted_at,
      );
    // The pointer names a finding of this note by a new id, so a message that carries it creates
    // the finding.
    return {
      pointer: {
        instruction_type: 'SHOW_FINDING',
        data: { finding_id: `${made.note_uuid}:${randomUUID()}` },
      },
      say,
      // Finds by the beginning, since the message of a finding also holds its details; undefined
      // if there is none.
      idOf: async (text: string) => (await messages()).find(({ message }) => message.startsWith(text))?.id,
      // change gets the current findings and returns the new list. The value before and after is
      // sent, as an editor does.
      save: async (change: (findings: { text: string }[]) => object[]) => {
        const { value: before } = await noteOf();
        const after = { ...before, findings: change(before.findings) };
        const body = { page_id: 'a', revision: 1, before, after };
        await service.call('PUT', `/api/v1/${made.note_uuid}/value/`, body, author);
      },
      // Writes a finding and its nodes as 'Labs / K <3.5', the form that inChat produces as well.
      inNote: async () =>
        (await noteOf()).value.findings.map((one: { text: string; nodes: { text: string }[] }) =>
          [one.text, ...one.nodes.map(({ text }) => text)].join(' / '),
        ),
      // Turns each bullet line into ' / ', so that the chat can be compared with the note
      // directly.
      inChat: async () => (await messages()).map(({ message }) => message.replaceAll('\n• ', ' / ')),
    };
  };

  // Each row names a way to change a finding, does it on a fresh draft and gives the texts
  // expected on both sides.
  test.each<[string, (draft: Awaited<ReturnType<typeof openDraft>>) => Promise<unknown>, string[]]>([
    ['planted', async () => {}, ['Fever', 'Labs / K <3.5']],
    [
      'written in the editor',
      ({ save }) => save((findings) => [...findings, { text: 'A rub' }]),
      ['Fever', 'Labs / K <3.5', 'A rub'],
    ],
    [
      'changed and removed in the editor',
      ({ save }) => save(([, labs]) => [{ ...labs, text: 'Bloods' }]),
      ['Bloods / K <3.5'],
    ],
    [
      'written in the chat',
      ({ say, pointer }) =>
        say('POST', '', {
          client_generated_id: randomUUID(),
          message: 'A rub',
          instruction_messages: [pointer],
        }),
      ['Fever', 'Labs / K <3.5', 'A rub'],
    ],
    [
      'made of a message',
      async ({ say, pointer }) => {
        const { result } = await say('POST', '', { client_generated_id: randomUUID(), message: 'A rub' });
        // The message exists before it becomes a finding, so here an edit and not a post has to
        // add it to the note.
        await say('PUT', `/${result.id}/`, { instruction_messages: [pointer] });
      },
      ['Fever', 'Labs / K <3.5', 'A rub'],
    ],
    [
      'changed and removed in the chat',
      async ({ say, idOf }) => {
        // Mixes real markup with signs that only look like it: <b> has to vanish from the note,
        // while '<3.0', '>150' and '<date>' must survive as text.
        await say('PUT', `/${await idOf('Labs')}/`, { message: '<b>Labs</b>\n• K <3.0, Na >150 on <date>' });
        await say('DELETE', `/${await idOf('Fever')}/`);
      },
      ['Labs / K <3.0, Na >150 on <date>'],
    ],
  ])('when it was %s', async (_, act, expected) => {
    const draft = await openDraft();
    await act(draft);
    expect(await draft.inNote()).toEqual(expected);
    // Takes off the bold tags, which the chat keeps and the note doesn't. Both sides are held
    // against the same list, so a change that reaches only one of them fails.
    expect((await draft.inChat()).map((text) => text.replace(/<\/?b>/g, ''))).toEqual(expected);
  });
});
