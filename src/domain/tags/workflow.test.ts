import { runSaga, stdChannel } from 'redux-saga';
import { Tag } from '@/models/tag';
import { onFailure } from '@/runtime/callbacks';
import { tagActions } from './actions';
import { tagSagas } from './workflow';

const fetched = vi.fn();

const answer = (envelope: object) => {
  fetched.mockImplementation(async () => Response.json(envelope));
  vi.stubGlobal('fetch', fetched);
};

const run = async (action: { type: string }) => {
  const worker = tagSagas.find(({ pattern }) => pattern === action.type)?.worker;
  if (!worker) throw new Error(`Nobody works on ${action.type}`);
  await runSaga(
    { channel: stdChannel(), dispatch: () => {}, getState: () => ({}) },
    worker,
    action,
  ).toPromise();
  const [url, { body }] = fetched.mock.lastCall as [string, RequestInit];
  return { query: decodeURIComponent(url.replace(/^.*\/apps\/cases\/api\/v3\/tags/, '')), body };
};

const listen = () => {
  const heard: unknown[] = [];
  const hear = (name: string) => (value?: unknown) =>
    void heard.push(value === undefined ? name : [name, value]);
  return { heard, success: hear('success'), failure: hear('failure'), always: hear('always') };
};

const errors = [{ title: 'No', desc: 'Not now' }];

test.each([
  [{ query: 'card' }, '?q=card'],
  [{ query: '' }, '?'],
  [{ tagUuids: ['1', '2'] }, '?ids[]=1&ids[]=2'],
  [{ query: '', tagUuids: [] }, '?ids[]='],
])('a search for %j asks %s', async (search, query) => {
  answer({ result: [] });
  expect((await run(tagActions.getSearchTags(search))).query).toBe(query);
});

test.each([
  [
    'finds tags',
    { result: [{ id: '1', name: 'Heart' }] },
    ['success', { result: [expect.objectContaining({ text: 'Heart' })] }],
  ],
  ['has no result', { errors: [] }, ['success', { result: null }]],
  ['fails', { errors }, ['failure', { errors }]],
])('a search that %s', async (_, envelope, outcome) => {
  answer(envelope);
  const { heard, success, failure, always } = listen();
  await run(
    tagActions.getSearchTags({ successCallback: success, failureCallback: failure, alwaysCallback: always }),
  );
  expect(heard).toEqual([outcome, 'always']);
});

test('a new tag is sent by name and comes back bare, as do the errors', async () => {
  const tag = Tag.fromJS({ name: 'Heart', clientGeneratedUuid: 'uuid' });
  answer({ result: { id: '7', name: 'Heart', client_generated_uuid: 'uuid' } });
  const stored = listen();
  const { body } = await run(
    tagActions.postTag(tag, stored.success, onFailure(stored.failure), stored.always),
  );
  expect(JSON.parse(String(body))).toEqual({ client_generated_uuid: 'uuid', name: 'Heart' });
  const result = expect.objectContaining({ id: '7', name: 'Heart', clientGeneratedUuid: 'uuid' });
  expect(stored.heard).toEqual([['success', result], 'always']);

  answer({ errors });
  const refused = listen();
  await run(tagActions.postTag(tag, refused.success, onFailure(refused.failure), refused.always));
  expect(refused.heard).toEqual([['failure', errors], 'always']);
});
