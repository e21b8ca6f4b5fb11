/*
 * Checks the preview behind a case's link against a running test service, reading one draft case
 * as its creator and as another user.
 */
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

it("tells behind a case's link its title and first finding, and only to who may see them", async () => {
  const draft = { title: "Crohn's", status: 'DR', creator_id: 7, findings: ['K <3.5', 'Rash'] };
  const { hash } = await service.control('POST', 'cases', draft);
  const readAs = async (id: number) => {
    const headers = { 'Auth-Token': await service.signIn({ id }) };
    return (await fetch(`${service.url}/crohns/o/${hash}`, { headers })).text();
  };
  // The s flag lets the dot cross the line break between title and description; both must arrive
  // escaped.
  expect(await readAs(7)).toMatch(/<title>Crohn&#39;s<.*content="K &lt;3.5"/s);
  expect(await readAs(12)).not.toMatch(/Crohn|3\.5/);
});
