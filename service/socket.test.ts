// @vitest-environment node
import { io, type Socket } from 'socket.io-client';
import { areas } from './areas';
import { createService } from './service';
import { startTestService } from './testing';

/**
 * One running service is shared by every test here, so each test signs in anew and brings its own
 * tokens.
 */
let service: Awaited<ReturnType<typeof startTestService>>;
let clients: Socket[] = [];
beforeAll(async () => {
  service = await startTestService();
});
afterEach(() => {
  for (const client of clients) client.disconnect();
  clients = [];
});
afterAll(() => service.close());

/**
 * `forceNew` gives every client a connection of its own, and with it its own token in the
 * handshake. Without reconnection, a client that was cut stays cut, so the tests can rely on that.
 */
const connect = (token: string, transports = ['polling', 'websocket']) => {
  const client = io(service.url, {
    forceNew: true,
    transports,
    reconnection: false,
    query: { 'Auth-Token': token },
  });
  clients.push(client);
  return client;
};
/**
 * Hears only what comes after the call, so it has to be called before the step that causes the
 * event. It gives the first argument: nothing for "connect", the reason for "disconnect".
 */
const next = (client: Socket, event: string) =>
  new Promise<Record<string, unknown>>((resolve) => client.once(event, resolve));

/**
 * Read from a second instance seeded from the same areas. This works only as long as both give a
 * case the same ids; its uuid is derived from its title.
 */
const cases = [...createService(areas).state.cases.values()];

test.each([['polling'], ['websocket']])('only known tokens connect over %s', async (transport) => {
  const known = connect(await service.signIn({ id: 7 }), [transport]);
  await next(known, 'connect');
  known.emit('status/ping');
  await next(known, 'status/pong');
  expect(await next(connect('nobody', [transport]), 'connect_error')).toMatchObject({
    message: 'Unknown token',
  });
});

test('a join is acknowledged and answered; without a right to the case both refuse', async () => {
  const [open] = cases;
  const client = connect(await service.signIn({ id: 7 }));
  // In the last row the field is missing, which the server reads as an empty id and refuses
  // without asking `canJoin`. Its answer then holds an empty `context_isrl`, which still matches
  // the expected `{}`.
  const joins: [string, string, object, string][] = [
    ['chat/join_chat_v2', 'chat/joined_chat', { chat_uuid: open?.chat_uuid }, 'granted'],
    ['insight/v1/join_insight', 'insight/v1/joined_insight', { context_isrl: open?.isrl }, 'granted'],
    ['chat/join_chat_v2', 'chat/joined_chat', { chat_uuid: 'of nobody' }, 'refused'],
    ['insight/v1/join_insight', 'insight/v1/joined_insight', {}, 'refused'],
  ];
  for (const [event, answerEvent, room, outcome] of joins) {
    // Listening starts before the emit, because the server sends the answer directly after the
    // acknowledgement.
    const answer = next(client, answerEvent);
    const acknowledged = await new Promise((resolve) =>
      client.emit(event, room, (result: unknown, errors: unknown[]) =>
        resolve(result && errors.length === 0 ? 'granted' : 'refused'),
      ),
    );
    expect(acknowledged).toBe(outcome);
    expect(await answer).toMatchObject({
      ...(event.startsWith('chat') && room),
      result: room,
      errors: outcome === 'granted' ? [] : [{ code: 'CVN-ERR-56' }],
    });
  }
});

test('one user can be silenced while others go on', async () => {
  const tokens = [await service.signIn({ id: 7 }), await service.signIn({ id: 8 })] as const;
  const [quiet, other] = [connect(tokens[0]), connect(tokens[1])];
  // Both must be connected first: silencing marks the connections open at that moment, not the
  // user.
  await Promise.all([next(quiet, 'connect'), next(other, 'connect')]);
  await service.control('POST', 'socket', { do: 'silence', user_id: 7 });
  const heard: unknown[] = [];
  quiet.on('news', ({ result }) => heard.push(result));
  const tell = (user_id: number, result: string) =>
    service.control('POST', 'emit', { user_id, event: 'news', data: { result } });
  const reachesOther = next(other, 'news');
  await tell(7, 'unheard');
  await tell(8, 'heard');
  await reachesOther;

  await service.control('POST', 'socket', { do: 'speak', user_id: 7 });
  await tell(7, 'heard');
  // What is sent to a silenced connection is dropped, not kept for later. Had "unheard" passed, it
  // would stand first in the list and this would never match.
  await vi.waitFor(() => expect(heard).toEqual(['heard']));
  const dropped = next(quiet, 'disconnect');
  await service.control('POST', 'socket', { do: 'drop', user_id: 7 });
  await dropped;
  expect(other.connected).toBe(true);
});

test('everybody in a chat hears of a reaction, and of its removal', async () => {
  const [open] = cases;
  const token = await service.signIn({ id: 7 });
  const listener = connect(await service.signIn({ id: 8 }));
  const joined = next(listener, 'chat/joined_chat');
  listener.emit('chat/join_chat_v2', { chat_uuid: open?.chat_uuid });
  // Only members of the room are told, so user 8 must be in it before user 7 reacts.
  await joined;

  const message = { data: { client_generated_id: 'message', message: 'Hello' } };
  const { id } = (await service.call('POST', `/api/v2/${open?.chat_uuid}/messages`, message, token)).result;
  const data = { client_generated_id: 'reaction', chat_item_id: id, reaction: '👍' };
  // The event may overtake the response to the call, so it is awaited from before the call.
  const added = next(listener, 'chat/created_chat_item_reaction');
  const reaction = (await service.call('POST', `/api/v2/messages/${id}/reaction/`, { data }, token)).result;
  expect(await added).toMatchObject({ result: reaction });
  const removed = next(listener, 'chat/deleted_chat_item_reaction');
  await service.call('DELETE', `/api/v2/reaction/${reaction.id}/`, undefined, token);
  expect(await removed).toMatchObject({ result: { id: reaction.id, deleted: true } });
});

test('neither odd names nor data nested without end stop the service', async () => {
  const client = connect(await service.signIn({ id: 7 }));
  await next(client, 'connect');
  for (const event of ['__proto__', '__defineGetter__']) client.emit(event, {});
  const nested = '['.repeat(20_000) + ']'.repeat(20_000);
  // Written to the engine as a finished event packet, so that the client needn't build and
  // serialise 20,000 nested lists itself.
  for (const event of ['news', 'chat/join_chat_v2']) client.io.engine.write(`2["${event}",${nested}]`);
  client.emit('status/ping');
  // Messages on one connection keep their order, so this pong shows that the server got past
  // everything sent before it.
  await next(client, 'status/pong');
});

test('after its logout a connection hears nothing more', async () => {
  const token = await service.signIn({ id: 7 });
  const client = connect(token);
  await next(client, 'connect');
  // Whichever comes first settles it: an object if the news still got through, a text if the
  // connection was cut.
  const first = Promise.race([next(client, 'news'), next(client, 'disconnect')]);
  await service.call('POST', '/apps/cases/api/v2/logout.json/', { 'auth-token': token }, token);
  // Gives the server something to send: it looks up the token before each message, and disconnects
  // instead of sending when the token no longer leads to a user.
  await service.control('POST', 'emit', { user_id: 7, event: 'news', data: {} });
  expect(await first).toBe('io server disconnect');
});
