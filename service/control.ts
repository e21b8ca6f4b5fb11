/*
 * Steers a running service from outside: resets it, makes users, plants faults, drives sockets and
 * players, and reads the log. `answerControl` reads the body, checks where the request comes from,
 * finds the command by method and path, and sends what it returns; anything thrown on the way goes
 * to `sendError`. Areas can contribute commands, but one defined here wins under the same key.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { pathOf, readBody, searchOf, sendError, sendJson } from './answers';
import { areas } from './areas';
import { nextUserId } from './areas/users';
import { isLoopbackHost } from './origin';
import { found, Refusal } from './refusal';
import type { Command } from './router';
import { emptyUser } from './seed/users';
import type { Service } from './service';
import { oneOf, readFields, readQuery } from './shape';

const newMember = (id: number) => ({ ...emptyUser(id), date_joined: new Date().toISOString() });

/** How tests, and people who try things by hand, steer the service. JSON in, JSON out. */
const COMMANDS: Record<string, Command> = {
  ...Object.fromEntries(areas.flatMap((area) => Object.entries(area.commands ?? {}))),

  'POST /control/reset'(service) {
    service.reset();
    return {};
  },

  'GET /control/code'({ state }, input) {
    // An unescaped "+" reads as a blank.
    const identifier = readFields({ identifier: 'text' }, input, 'address')
      .identifier.trim()
      .replace(/^(?=\d)/, '+');
    // By now a number has its plus: ` 49170` was trimmed and became `+49170`. A Map keeps the
    // order of insertion, so `findLast` takes the latest entry whose key or `sentTo` fits.
    const sent = [...state.codes].findLast(([proves, { sentTo }]) =>
      [proves, sentTo].includes(identifier),
    )?.[1];
    if (!sent) throw new Refusal('No code', `Nothing was sent to ${identifier}.`);
    return { code: sent.code };
  },

  'POST /control/users'(service, { sign_in, id, ...fields }) {
    const { users } = service.state;
    // Without an `id` a new member is made; with one, the stored record itself is changed.
    const user =
      id === undefined ? newMember(nextUserId(service.state)) : found(users.get(Number(id)), `User ${id}`);
    // `updated_at` is merged last and so replaces one that was sent along.
    Object.assign(user, fields, { updated_at: new Date().toISOString() });
    users.set(user.id, user);
    // The token goes into a copy, so it never becomes part of the stored user.
    return sign_in ? { ...user, auth_token: service.signIn(user.id) } : user;
  },

  'POST /control/fault'({ faults }, input) {
    // A call without any field clears the faults instead of adding one.
    if (Object.keys(input).length === 0) {
      faults.clear();
      return {};
    }
    const fault = readFields(
      {
        match: 'text',
        times: 'count?',
        user_id: 'number?',
        for_ms: 'count?',
        delay_ms: 'count?',
        hold: 'boolean?',
        errors: 'records?',
        status: 'count?',
        body: 'any?',
        drop: 'boolean?',
        hang: 'boolean?',
        lose_answer: 'boolean?',
      },
      input,
      'request',
    );
    // With `for_ms` alone, the time is the limit and not the count; with neither, the fault counts
    // once. A `times` of 0 is kept, because `??` replaces only a missing value, whereas a `for_ms`
    // of 0 is treated like none.
    faults.add({ ...fault, times: fault.times ?? (fault.for_ms ? Infinity : 1) });
    return {};
  },

  'POST /control/release'({ faults }) {
    faults.release();
    return {};
  },

  'POST /control/socket'({ sockets }, input) {
    const { user_id, do: action } = readFields({ user_id: 'number?', do: 'text' }, input, 'request');
    // `oneOf` narrows the text to these three names before it picks a method. Without `sockets`
    // the whole expression is skipped, the check of the name included.
    sockets?.[oneOf(['drop', 'silence', 'speak'], action, 'action')](user_id);
    return {};
  },

  'POST /control/players'({ players }, input) {
    const { do: action } = readFields({ do: 'text' }, input, 'request');
    players[oneOf(['hold', 'step', 'run'], action, 'action')]();
    return { waiting: players.count() };
  },

  'POST /control/emit'({ sockets }, input) {
    const { user_id, event, data } = readFields(
      { user_id: 'number', event: 'text', data: 'record?' },
      input,
      'request',
    );
    sockets?.emitToUser(user_id, event, data ?? {});
    return {};
  },

  'POST /control/version'({ state }, input) {
    // One record alone holds for both platforms.
    Object.assign(state.versions, 'version' in input ? { ios: input, android: input } : input);
    return state.versions;
  },

  'GET /control/log'({ log }, input) {
    return log.after(readFields({ after: 'count?' }, input, 'address').after ?? 0);
  },
};

/** Other pages in the same browser must not reach this, also not under a name that they point at this machine. */
function isAllowed(request: IncomingMessage): boolean {
  const { host, origin } = request.headers;
  const isLocal = /^(::1|(::ffff:)?127\.)/.test(request.socket.remoteAddress ?? '');
  // A page in a local browser also comes from a local address, so `Host` has to name this machine,
  // and an `Origin` has to be that same host. Tools outside a browser usually send no `Origin` and
  // pass without it.
  return isLocal && isLoopbackHost(host) && (!origin || origin === `http://${host}`);
}

export async function answerControl(service: Service, request: IncomingMessage, response: ServerResponse) {
  try {
    const body = await readBody(request);
    if (!isAllowed(request)) throw new Refusal('Not allowed', 'Only this machine may steer the service.');
    // One slash at the end is cut off, so `/control/log/` finds `GET /control/log`. A lone `/`
    // stays, since the pattern wants a character before it.
    const command = COMMANDS[`${request.method} ${pathOf(request).replace(/(.)\/$/, '$1')}`];
    if (!command) throw new Refusal('Unknown command', `There is no ${request.method} ${pathOf(request)}.`);
    const input = request.method === 'GET' ? readQuery(searchOf(request)) : body;
    sendJson(request, response, command(service, input));
  } catch (error) {
    // Checked once more, because the error alone doesn't tell whether the caller was turned away
    // or the command failed.
    sendError(request, response, error, isAllowed(request) ? 404 : 403);
  }
}
