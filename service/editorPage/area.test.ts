import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

it('stores what a page sends last, keeps what was added elsewhere, and refuses readers', async () => {
  const { note_uuid } = await service.control('POST', 'cases', {
    title: 'T',
    status: 'DR',
    creator_id: 7,
    findings: ['a', 'b'],
  });
  const [author, reader] = [await service.signIn({ id: 7 }), await service.signIn({ id: 41 })];
  const read = async () =>
    (await service.call('GET', `/api/v1/${note_uuid}`, undefined, author)).result.value;
  const [first] = (await read()).findings;
  const save = (revision: number, text: string, token = author, page_id = 'p') => {
    const body = { page_id, revision, findings: [{ ...first, text }], known_ids: [first.id] };
    return service.call('PUT', `/api/v1/${note_uuid}/value/`, body, token);
  };

  // The colleague's page still shows the first text, but has only written something new.
  const added = { text: 'c' };
  await save(1, 'old');
  const untouched = {
    page_id: 'r',
    revision: 1,
    known_ids: [first.id],
    changed_ids: [],
    findings: [first, added],
  };
  await service.call('PUT', `/api/v1/${note_uuid}/value/`, untouched, author);
  expect((await read()).findings).toMatchObject([{ text: 'old' }, added, { text: 'b' }]);

  await save(2, 'old');
  await save(1, 'newer', author, 'q');
  await save(2, 'repeated');
  await save(1, 'overtaken');
  expect((await save(3, 'foreign', reader)).errors).toHaveLength(1);
  expect(await read()).toMatchObject({
    title: 'T',
    findings: [{ id: first.id, text: 'newer' }, added, { text: 'b' }],
  });
});
