// @vitest-environment node
import { createHash } from 'node:crypto';
import { mkdtemp, writeFile } from 'node:fs/promises';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { areas } from './areas';
import { startService } from './main';
import { createService } from './service';
import { startTestService } from './testing';

const V2 = '/apps/cases/api/v2';
const V3 = '/apps/cases/api/v3';
/**
 * The phone number of user 7, in international form with its plus sign.
 */
const MEMBER = '+12015550107';

/**
 * Assigned only in `beforeAll`. Code that runs while the tests are being collected, such as the
 * tables of `it.each`, must not read it; the tables hold paths and headers for that reason.
 */
let service: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  service = await startTestService();
});
// All tests talk to the same service, and many leave something behind: a changed profile, a new
// account, a count of wrong codes. The reset before each one lets them run in any order.
beforeEach(async () => {
  await service.control('POST', 'reset');
});
afterAll(() => service.close());

/**
 * Makes the header by which the service knows its own app: an MD5 digest over the current UTC
 * minute and a fixed text. It is a function because the digest changes with the minute, so a value
 * kept from an earlier call would go stale.
 */
const genuine = () => {
  // The first 16 characters of an ISO time end with the minute, so "T09:07:31.000Z" at the end of
  // it becomes " 09:07".
  const minute = new Date().toISOString().slice(0, 16).replace('T', ' ');
  return { 'mobile-verification': createHash('md5').update(`${minute}:dev-code`).digest('hex') };
};
/**
 * The default headers are made afresh at each call. Passing undefined keeps them, while an empty
 * object sends the call without the app's header. A refusal does not throw, since `fetch` resolves
 * for error statuses too; callers look at `result` and `errors`.
 */
const signInCall = async (path: string, body: object, headers: Record<string, string> = genuine()) =>
  (
    await fetch(`${service.url}${V3}${path}?`, { method: 'POST', headers, body: JSON.stringify(body) })
  ).json();
/**
 * Reads the code through the control route, in place of the message a person would get. The
 * identifier must be encoded, because a bare "+" in a query is commonly read as a space.
 */
const codeFor = async (identifier: string): Promise<string> =>
  (await service.control('GET', `code?identifier=${encodeURIComponent(identifier)}`)).code;

// Through the socket itself, since `fetch` tidies addresses and headers up.
const raw = (path: string, { method = 'GET', headers = {}, body = '' } = {}) =>
  new Promise<{ status?: number; headers: object; text: string }>((done, fail) => {
    // Only the port is taken from the service's address, and the host stays Node's default,
    // localhost. Headers go out as given, so a test can send a `host` of its own.
    const call = request({ port: new URL(service.url).port, path, method, headers }, async (response) => {
      let text = '';
      for await (const chunk of response) text += chunk;
      done({ status: response.statusCode, headers: response.headers, text });
    });
    // A connection that breaks before any response rejects the promise; the test of faults relies
    // on this to notice a drop. `end` also sends the request off, even with an empty body.
    call.on('error', fail).end(body);
  });

describe('signing in', () => {
  it('lets a member in with the code that was sent, and only to their own account', async () => {
    const { result } = await signInCall('/login/phone-number.json/', {
      phone_number: MEMBER,
      include_code: true,
    });
    // `toEqual` allows no further field with a value, so this also proves that `include_code`
    // brought the member no code.
    expect(result).toEqual({ user_id: 7, new_user: false, has_verified_email: true });
    const email_code = await codeFor(MEMBER);

    // The code is right but the user id is not the one it was sent for. The failed try must not
    // use the code up, as the next call needs it.
    const stolen = await signInCall('/verify.json/', { user_id: 9, email_code, identifier: MEMBER });
    expect(stolen.errors).toHaveLength(1);
    const verified = await signInCall('/verify.json/', { user_id: 7, email_code, identifier: MEMBER });
    // The id -1 stands for whoever the token belongs to.
    const me = await service.call('GET', `${V2}/users/-1`, undefined, verified.result.auth_token);
    expect(me.user).toEqual(verified.result.user);

    await service.call('POST', `${V2}/logout.json/`, { 'auth-token': verified.result.auth_token });
    const after = await service.call('GET', `${V2}/users/-1`, undefined, verified.result.auth_token);
    expect(after.errors[0].code).toBe('CVN-ERR-21');
  });

  it('refuses every code after ten wrong ones, until a new one is sent', async () => {
    const login = () => signInCall('/login/phone-number.json/', { phone_number: MEMBER });
    // Gives the first error, or undefined when the code was accepted, because `errors` is then
    // empty.
    const verify = async (email_code: string) =>
      (await signInCall('/verify.json/', { user_id: 7, email_code, identifier: MEMBER })).errors[0];
    await login();
    const code = await codeFor(MEMBER);
    // The tries run one after another, and each of the ten still hears that the code is incorrect.
    // Only the eleventh, with the right code, meets the limit.
    for (let i = 0; i < 10; i += 1) expect(await verify('wrong')).toMatchObject({ title: 'Incorrect code' });
    expect(await verify(code)).toMatchObject({ title: 'Too many wrong codes' });
    await login();
    expect(await verify(await codeFor(MEMBER))).toBeUndefined();
  });

  it('makes a new account with an unverified phone when somebody signs up by e-mail', async () => {
    const body = { email: 'new@corvana.example', phone_number: '+447400123456' };
    const { result } = await signInCall('/signup/email.json/', body);
    expect(result.new_user).toBe(true);
    const email_code = await codeFor(body.email);
    const verified = await signInCall('/verify.json/', {
      user_id: result.user_id,
      email_code,
      identifier: body.email,
    });
    // Only the e-mail address was proved by a code, so the phone number stays at 'NV'. Arrays must
    // match in length here, which rules out extra addresses or numbers.
    expect(verified.result.user).toMatchObject({
      emails: [{ email: body.email, verified: true }],
      phone_numbers: [{ phone_number: body.phone_number, status: 'NV' }],
    });
  });

  // The last column is the headers: undefined lets `signInCall` add the app's own, and the empty
  // object leaves them out.
  it.each([
    ['an unknown number', '/login/phone-number.json/', { phone_number: '+12015550199' }, undefined],
    ['no number', '/login/phone-number.json/', { phone_number: '12' }, undefined],
    ['an app that is none', '/login/phone-number.json/', { phone_number: MEMBER }, {}],
  ])('refuses %s with a text for the person', async (_, path, body, headers) => {
    const { result, errors } = await signInCall(path, body, headers);
    expect(result).toBeNull();
    expect(errors).toEqual([{ title: expect.any(String), desc: expect.any(String), level: 'error' }]);
  });

  it('tells the code to staff only', async () => {
    const ask = async (id: number) => {
      const headers = { ...genuine(), 'Auth-Token': await service.signIn({ id }) };
      const body = { phone_number: MEMBER, include_code: true };
      return (await signInCall('/login/phone-number.json/', body, headers)).result.email_code;
    };
    expect(await ask(8)).toBeUndefined();
    // `ask` finishes before `codeFor` starts, so the code compared is the one that stands after
    // this login.
    expect(await ask(9)).toBe(await codeFor(MEMBER));
  });
});

describe('rights and fields', () => {
  it('changes the own profile, answers with all of it, and keeps it when one field is wrong', async () => {
    const token = await service.signIn({ id: 7 });
    const change = (user: object, id = -1) => service.call('PUT', `${V2}/users/${id}`, { user }, token);
    // The name begins with the letters "Dr" but carries no title, so nothing may be cut from it.
    // In the next change "Prof. Dr. med." is a title, and the first name is Maya.
    expect((await change({ full_name: 'Dröge Berg' })).user.first_name).toBe('Dröge');
    const changed = await change({
      full_name: 'Prof. Dr. med. Maya Berg',
      role: 'F',
      association: { id: 2, name: 'Elsewhere' },
    });
    expect(changed.user).toMatchObject({
      first_name: 'Maya',
      last_name: 'Berg',
      current_affiliation: { role: 'F', association: { name: 'Elsewhere' } },
      emails: [{ verified: true }],
    });
    // The address comes back in lower case and unverified, although the one before it was
    // verified.
    const { emails } = (await change({ email: 'Maya@Elsewhere.example' })).user;
    expect(emails[0]).toEqual({ email: 'maya@elsewhere.example', primary: true, verified: false });
    const tag = { client_generated_uuid: 'mine', name: 'Space medicine' };
    const { id } = (await service.call('POST', '/apps/cases/api/v3/tags', tag, token)).result;
    expect((await change({ specialties: [{ id }] })).user.specialty).toBe('Space medicine');
    // The name alone would be accepted; the unknown specialty makes the whole change fail. The
    // last lines of the test read the profile again to see that "X" was not kept.
    expect((await change({ full_name: 'X', specialties: [{ id: 'none' }] })).errors).toHaveLength(1);
    expect((await change({ full_name: 'X' }, 8)).errors[0].code).toBe('CVN-ERR-56');
    const { user } = await service.call('GET', `${V2}/users/-1`, undefined, token);
    expect(user.full_name).toBe('Prof. Dr. med. Maya Berg');
  });

  it('sends exactly the fields asked for, and nobody else’s private ones', async () => {
    const token = await service.signIn({ id: 7 });
    // The escapes are "[]", so the query repeats `include_fields[]` once for each field.
    const fields = 'include_fields%5B%5D=full_name&include_fields%5B%5D=emails';
    const read = async (id: number) =>
      Object.keys((await service.call('GET', `${V2}/users/${id}?${fields}`, undefined, token)).user);
    expect(await read(7)).toEqual(['full_name', 'emails']);
    // A private field of somebody else is left out without an error.
    expect(await read(8)).toEqual(['full_name']);

    const contacts = [{ phone_numbers: [{ phone_number: '+12015550108' }] }];
    const { result } = await service.call('POST', `${V2}/users/contacts/`, { contacts }, token);
    expect(result[0].user).toMatchObject({ id: 8 });
    expect(result[0].user).not.toHaveProperty('emails');
  });

  it('keeps one message when its author sends it again after a lost answer', async () => {
    const token = await service.signIn({ id: 7 });
    const chat = '0b6b0c8e-0000-4000-a000-000000000000';
    const data = { client_generated_id: 'a', message: 'Hello' };
    expect((await service.call('POST', `/api/v2/${chat}/messages`, { data }, token)).errors[0].code).toBe(
      'CVN-ERR-56',
    );

    // A second service is built in this process just to look up a chat. This works only while both
    // give the first case the same `chat_uuid`, and while user 7 may write in it.
    const own = [...createService(areas).state.cases.values()][0]?.chat_uuid;
    const send = async () =>
      (await service.call('POST', `/api/v2/${own}/messages`, { data }, token)).result.id;
    // Both sends carry the same `client_generated_id`. Two refusals could not pass as equal, since
    // reading `id` of a null `result` throws.
    expect(await send()).toBe(await send());
  });
});

describe('hostile and broken requests', () => {
  // Bodies are written as text because some could not come out of `JSON.stringify`: 1e999 is valid
  // JSON that parses to Infinity, which would be written back as null. The path
  // `/..%2f..%2fpackage.json` decodes to `/../../package.json`.
  it.each([
    ['a path out of the web app', '/..%2f..%2fpackage.json', {}],
    ['a path out of the media folder', '/media/img/..%2f..%2f..%2fmain.ts', {}],
    ['a broken escape', '/media/%E0%A4%A', {}],
    ['invalid JSON', `${V2}/logout.json/?`, { method: 'POST', body: '{"a":' }],
    ['a body that is a list', `${V2}/logout.json/?`, { method: 'POST', body: '[]' }],
    ['33 MB', `${V2}/logout.json/?`, { method: 'POST', body: 'x'.repeat(33 * 1024 * 1024) }],
    ['a missing slash at the end', `${V2}/versions?name=ios`, {}],
    ['a field nobody knows', `${V2}/versions/?name=ios&more=1`, {}],
    ['a missing field', `${V2}/versions/`, {}],
    ['a field of another kind', `${V2}/logout.json/?`, { method: 'POST', body: '{"auth-token":7}' }],
    [
      'a number without end',
      `${V3}/verify.json/?`,
      { method: 'POST', body: '{"user_id":1e999,"email_code":""}' },
    ],
    ['a malformed identifier', `${V2}/users/seven`, {}],
  ])('answers %s with an error, and goes on', async (_, path, options) => {
    const { status, text } = await raw(path, options);
    expect(`${status}`).toMatch(/^4/);
    expect(JSON.parse(text)).toEqual({ result: null, errors: [expect.objectContaining({ level: 'error' })] });
    // A ping after each bad request shows that the service still answers.
    expect((await raw('/ping')).status).toBe(200);
  });

  // Another port is another origin, so it is refused like a foreign page. The last row sends no
  // `origin` and Node's own `host`, and is let in.
  it.each([
    ['another page', { origin: 'http://evil.example' }, 403],
    ['another port of this machine', { origin: 'http://127.0.0.1:1' }, 403],
    ['another name that leads here', { host: 'evil.example' }, 403],
    ['this machine', {}, 200],
  ])('lets %s steer it or not', async (_, headers, status) => {
    expect((await raw('/control/log', { headers })).status).toBe(status);
  });
});

it('plays faults as often as asked, then answers again', async () => {
  const ping = () =>
    raw('/ping').then(
      ({ text }) => text,
      () => 'dropped',
    );
  // Faults queue up for the same request. One without `times` plays once, so the five pings meet
  // two busy answers, a drop, a broken body and then the real answer.
  const fault = (body: object) => service.control('POST', 'fault', { match: 'GET /ping', ...body });
  await fault({ errors: [{ title: 'Busy' }], times: 2 });
  await fault({ drop: true });
  await fault({ body: 'no json' });
  // Awaited one by one, since pings sent together could take the faults in another order.
  const answers = [await ping(), await ping(), await ping(), await ping(), await ping()];
  const busy = '{"result":null,"errors":[{"title":"Busy"}]}';
  expect(answers).toEqual([busy, busy, 'dropped', 'no json', '{"result":true,"errors":[]}']);
});

it('serves the web app: files for ever, pages afresh, and the first page for every path of the app', async () => {
  const staticDir = await mkdtemp(join(tmpdir(), 'web-'));
  await writeFile(join(staticDir, 'index.html'), '<title>App</title>');
  await writeFile(join(staticDir, 'main-0123456789abcdef0123456789abcdef.js'), 'start()');
  // Port 0 lets the system pick a free one, so this second service does not collide with the
  // shared one.
  const { url, close } = await startService({ port: 0, staticDir });
  const script = await fetch(`${url}/main-0123456789abcdef0123456789abcdef.js`, {
    headers: { 'Accept-Encoding': 'gzip, br' },
  });
  // Brotli is chosen although gzip is named first. The script has a hash in its name and may be
  // cached for 31,536,000 seconds, which is 365 days; `fetch` unpacks the body, so the text below
  // is plain again.
  expect(Object.fromEntries(script.headers)).toMatchObject({
    'content-type': 'text/javascript; charset=utf-8',
    'content-encoding': 'br',
    'cache-control': 'public, max-age=31536000, immutable',
  });
  expect(await script.text()).toBe('start()');
  // No file has this path, so the first page is sent, and `no-cache` makes a browser ask again
  // before it reuses it.
  const page = await fetch(`${url}/o/case1`, { headers: { Accept: 'text/html' } });
  expect([page.headers.get('cache-control'), await page.text()]).toEqual(['no-cache', '<title>App</title>']);
  await close();
});

it('fails to start on a port that is taken', async () => {
  // The shared service already holds this port. The promise has to reject with the system's error,
  // which `toThrow` looks for within the message.
  await expect(startService({ port: Number(new URL(service.url).port) })).rejects.toThrow('EADDRINUSE');
});
