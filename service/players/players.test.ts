/*
 * Asks questions in made-up cases through the service's own calls, then reads from the feed or the
 * state what the AIs and experts did about them. These players are held from acting by themselves,
 * so a test decides how many of their acts are played and can step in between two of them. The
 * tests share one service and nothing is reset in between, so each question gets a case of its
 * own.
 */
import { randomUUID } from 'node:crypto';
import { messageAsking } from '../areas/chats/questions';
import { shows, talkOf } from '../areas/chats/records';
import { finalAnswersTo, opinionsOn } from '../areas/insights/collective';
import { openQuestionsOf, questionsOf } from '../areas/insights/records';
import { isrlText } from '../isrl';
import { V3 } from '../router';
import { COMPLAINTS } from '../seed/complaints';
import { TERMS } from '../seed/terms';
import type { JsonRecord } from '../shape';
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());
const token = await service.signIn({ id: 7 });

/**
 * An act may put further ones on the stage, so the loop goes by the number still waiting after
 * each step and not by a count taken at the start.
 */
async function playToEnd() {
  while ((await service.control('POST', 'players', { do: 'step' })).waiting > 0);
}

async function ask(title: string, fields: JsonRecord = {}) {
  // Holding comes first: otherwise a timer could play an act before the test gets to its own step.
  await service.control('POST', 'players', { do: 'hold' });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  const made = await service.control('POST', 'cases', {
    title: '',
    item_type: 'D',
    creator_id: 7,
    ...fields,
  });
  const data = { question: { title }, order: { expected_price: 4, num_machines_desired: 3 } };
  const instruction_messages = [{ instruction_type: 'SHOW_QUESTION', data }];
  const chat = `/api/v2/${made.chat_uuid}/messages`;
  await service.call(
    'POST',
    chat,
    { data: { client_generated_id: randomUUID(), message: title, instruction_messages } },
    token,
  );
  await playToEnd();
  /** As the inbox shows it. */
  const lastMessage = async () =>
    (await service.call('GET', `${V3}/data/visualizations/users/7/feed`, undefined, token)).result.items[0]
      .body_text;
  // The question just asked is the last one, also in a case that was made with questions. Tests
  // look into this same record after further acts, so it has to be the one that the state holds.
  return { ...made, lastMessage, question: questionsOf(service.getState(), made.uuid).at(-1) };
}

// In the third row the words after each "no" are dropped up to the comma, so neither fever nor
// chest pain counts and the headache decides. In the fifth the case title brings the complaint,
// while "tests" in the question picks tests over diagnoses. The last row fits no complaint and
// gets the unprepared terms.
test.each([
  ['What is the likeliest cause of a fever after a trip?', '', 'Malaria'],
  ['55M with chest pain and sweating, ddx?', '', 'Acute coronary syndrome'],
  ['Headache for a week, no fever, no chest pain', '', 'Migraine'],
  ['How do I treat gout?', '', 'Nonsteroidal anti-inflammatory drug'],
  ['Which tests next?', 'New palpitations', 'Electrocardiogram'],
  ['Hello?', '', 'History and examination'],
])('the AIs answer "%s" in the case "%s" with %s, as a sample', async (asked, title, term) => {
  const { lastMessage } = await ask(asked, { title });
  // The class [^] also matches the line breaks between the synthesis and the disclaimer, where a
  // dot would stop.
  expect(await lastMessage()).toMatch(new RegExp(`${term} leads[^]*sample`));
});

test('experts fill an order and a new synthesis follows; none is a member, or somebody who has signed in', async () => {
  // User 7 is the creator, 40 a member, and 41 signs in below, so 42 and 43 are the experts left
  // to be picked.
  const { isrl, question, lastMessage } = await ask('Why the rash?', { members: [[40, 'COL']] });
  await service.signIn({ id: 41 });
  const terms = { expected_price: 40, num_fulfilled_offers_requested: 2 };
  await service.call('PUT', `/market/api/v1/context/${isrl}/order`, terms, token);
  await playToEnd();
  expect(finalAnswersTo(question).flatMap(({ solve }) => solve.user_id ?? [])).toEqual([42, 43]);
  // The 3 AIs of the first order and the 2 experts of the second make 5.
  expect(await lastMessage()).toContain(`${opinionsOn(question)[0]?.label} leads, named in 5 of 5`);
  const { messages } = talkOf(service.getState(), question.item.chat_uuid);
  const answers = messages.filter((message) => shows(message, 'SHOW_INSIGHT'));
  expect(answers.map(({ parent_id }) => parent_id)).toEqual(Array(5).fill(messages[0]?.id));
});

test('no expert is paid once the question of an order was deleted in the chat', async () => {
  const { uuid, isrl, chat_uuid, question } = await ask('Has Mr. Weber gout?');
  const terms = { expected_price: 40, num_fulfilled_offers_requested: 2 };
  await service.call('PUT', `/market/api/v1/context/${isrl}/order`, terms, token);
  // One act is played before the deletion and the rest after it, so the count must stay at 1 of
  // the 2 offers ordered.
  await service.control('POST', 'players', { do: 'step' });
  const path = `/api/v2/${chat_uuid}/messages/${messageAsking(service.getState(), question)?.id}/`;
  await service.call('DELETE', path, undefined, token);
  await playToEnd();
  expect(service.getState().caseOrders.get(uuid)?.order.num_offers_fulfilled).toBe(1);
});

test('a question to the AIs is not put to those who are solving the case', async () => {
  const { uuid } = await ask('And the dose?', { item_type: 'CC', questions: [{ title: 'Diagnosis?' }] });
  expect(openQuestionsOf(service.getState(), uuid).map(({ title }) => title)).toEqual(['Diagnosis?']);
});

test('about a question that is asked in a published case, experts can be asked in a case of its own, once', async () => {
  const { uuid, question } = await ask('And the dose?', { item_type: 'CC', status: 'APPR' });
  const { messages } = talkOf(service.getState(), question.item.chat_uuid);
  const isOffered = () => messages.some((message) => shows(message, 'REQUEST_EXPERTS'));
  expect([question.status, isOffered()]).toEqual(['IP', true]);
  const moved = {
    question_isrls: [question.isrl],
    chat_item_isrls: messages.map(({ id }) => isrlText('chatItem', id)),
  };
  const move = () => service.call('POST', `/api/v1/128/${uuid}/move`, moved, token);
  const { result } = await move();
  // No order yet: whoever comes back to the question gets the same case again.
  expect([isOffered(), (await move()).result.object_id]).toEqual([true, result.object_id]);
  const order = {
    order_parameters: { expected_price: 20, num_fulfilled_offers_requested: 1 },
    finalize_order: true,
  };
  // Built only after the move, because the question then belongs to another case and the order has
  // to go there.
  const path = `/market/api/v1/context/${question.item.isrl}/order`;
  expect((await service.call('POST', path, order, token)).errors).toEqual([]);
  expect([isOffered(), (await move()).errors]).toMatchObject([
    false,
    [{ title: 'Experts were requested already' }],
  ]);
});

test('the prepared answers are terms that a solver can choose too', () => {
  const names = TERMS.map(({ name }) => name);
  const used = COMPLAINTS.flatMap(({ diagnoses, tests, treatments }) => [
    ...diagnoses,
    ...tests,
    ...treatments,
  ]);
  expect(used.filter((term) => !names.includes(term))).toEqual([]);
});
