/*
 * Plays several pages that edit the same note, and checks which saves are merged, passed over or
 * refused. The saves build on each other, so their order matters. `save` gives the number of
 * errors, so 0 also stands for a call that was passed over.
 */
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

it('stores what a page sends last, leaves what others did, and refuses readers and what others have changed', async () => {
  const { note_uuid } = await service.control('POST', 'cases', {
    title: 'T',
    status: 'DR',
    creator_id: 7,
    findings: ['a', 'b'],
  });
  const [author, reader] = [await service.signIn({ id: 7 }), await service.signIn({ id: 41 })];
  const read = async () =>
    (await service.call('GET', `/api/v1/${note_uuid}`, undefined, author)).result.value;
  const [first, second] = (await read()).findings;
  const page = (text: string, ...added: object[]) => ({
    title: 'T',
    findings: [{ ...first, text }, second, ...added],
  });
  const save = async (page_id: string, revision: number, before: object, after: object, token = author) => {
    const body = { page_id, revision, before, after };
    const { errors } = await service.call('PUT', `/api/v1/${note_uuid}/value/`, body, token);
    return errors?.length ?? 0;
  };

  expect(await save('p', 1, page('a'), page('old'))).toBe(0);
  const added = { text: 'c' };
  // Page `q` still starts from `a`, but its own change is only the added finding; the `old` from
  // page `p` therefore survives.
  expect(await save('q', 1, page('a'), page('a', added))).toBe(0);
  expect(await read()).toMatchObject(page('old', added));

  // Here `q` changes the text itself, starting from `a`, while the note already says `old`: a
  // clash.
  expect(await save('q', 2, page('a'), page('stale'))).toBe(1);
  expect(await save('p', 3, page('old'), page('new'))).toBe(0);
  // Revision 2 comes after 3 and is dropped without an error; the read below still finds `new`.
  expect(await save('p', 2, page('old'), page('overtaken'))).toBe(0);
  expect(await save('r', 1, page('new'), page('foreign'), reader)).toBe(1);
  expect(await read()).toMatchObject(page('new', added));

  // A page that is left doesn't wait for the answer to its last call.
  expect(await save('p', 4, page('new'), page('newe'))).toBe(0);
  // `before` is still `new` although the note says `newe` by now. This passes because page `p`
  // stored `newe` itself.
  expect(await save('p', 5, page('new'), page('newest'))).toBe(0);
  expect(await read()).toMatchObject(page('newest', added));
});
