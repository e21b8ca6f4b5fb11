/*
 * Runs the local service: it builds the service from its areas, listens for HTTP calls and
 * attaches the sockets to the same server. A call is matched to a route, read, logged and checked
 * for a fault before the route may run. A GET that no route takes falls through to a case preview,
 * a static file and at last the web app's page. Whatever is thrown on the way becomes an error
 * answer in one place, unless an answer has already begun.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { allowOrigin, pathOf, readBody, searchOf, sendAnswer, sendError, sendJson } from './answers';
import { areas } from './areas';
import { canJoin } from './areas/cases/rights';
import { casePreview } from './areas/preparedPages';
import { answerControl } from './control';
import { createCopyGuard } from './copies';
import type { Fault } from './faults';
import { found, malformed, Refusal } from './refusal';
import { createRouter, runRoute } from './router';
import { createService, type Service, type SignInOffer } from './service';
import { readQuery } from './shape';
import { attachSocket } from './socket';
import { createStaticFiles } from './static';

interface Options {
  /** 0 takes any free port. */
  port: number;
  host?: string;
  /** The built web app. */
  staticDir?: string;
  /** Phone numbers whose code is known from the start. */
  offers?: SignInOffer[];
  say?: (line: string) => void;
}

/** Plays a fault; true when the call is over with it. */
async function playFault(
  faults: Service['faults'],
  fault: Fault,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  // Delay and hold come first and don't end the call, so they combine with the outcomes below: a
  // fault with delay_ms 500 and status 502 answers with 502 after half a second.
  if (fault.delay_ms) await wait(fault.delay_ms);
  if (fault.hold) await faults.untilReleased();
  // The call counts as over though nothing was sent, which leaves the caller waiting.
  if (fault.hang) return true;
  // The first outcome that is set wins, so errors go before a bare status and a status before a
  // body. A body of null is still sent, because only undefined means there is none. A fault with
  // none of these lets the call go on to its route.
  if (fault.drop) request.socket.destroy();
  else if (fault.errors) sendJson(request, response, { result: null, errors: fault.errors }, fault.status);
  else if (fault.status) response.writeHead(fault.status).end('<h1>Bad gateway</h1>');
  else if (fault.body !== undefined) sendJson(request, response, fault.body);
  else return false;
  return true;
}

function createHandler(service: Service, staticDir: string) {
  const router = createRouter(areas.flatMap((area) => area.routes));
  const serveFile = createStaticFiles(staticDir);
  // One guard serves all calls of this handler, since a guard made anew for each call would have
  // no earlier one to compare with.
  const once = createCopyGuard();

  const answerCall = async (request: IncomingMessage, response: ServerResponse, path: string) => {
    const method = request.method ?? 'GET';
    const matched = router.match(method, path);
    const body = await readBody(request);
    const { headers } = request;
    const callerId = service.userForToken(headers['auth-token'])?.id;
    // Logged before any fault is played, so that calls which are dropped or left hanging are
    // recorded too. A GET without a route is mostly a page or a file and stays out of the log.
    if (matched || method !== 'GET')
      service.log.add({
        kind: 'http',
        method,
        path,
        query: readQuery(searchOf(request)),
        headers,
        body,
        user_id: callerId ?? null,
      });
    // Faults match on text such as "POST /path", without the query. Taking one uses up one of its
    // times, even if it only delays the call.
    const fault = service.faults.take(`${method} ${path}`, callerId);
    if (fault && (await playFault(service.faults, fault, request, response))) return;
    if (matched) {
      const answer = await once(callerId, headers['idempotency-key'], () =>
        runRoute(matched.route, matched.params, { service, headers, search: searchOf(request), body }),
      );
      // The route has run by now and its changes stay. A fault with drop, in contrast, ends the
      // call before the route is reached.
      if (fault?.lose_answer) return void request.socket.destroy();
      return sendAnswer(request, response, answer);
    }
    if (method === 'GET' || method === 'HEAD') {
      const preview = casePreview(service.state, service.userForToken(headers['auth-token']), path);
      if (preview) return sendAnswer(request, response, preview);
      if (await serveFile(request, response, decodeURIComponent(path))) return;
      // A link to a case is also fetched to find out where it leads.
      const isPage =
        !extname(path) &&
        (path === '/' || path.startsWith('/o/') || `${headers.accept}`.includes('text/html'));
      // With Accept "text/html", "/cases/5" gets the app's page, so that its own routing can take
      // over. A missing "/app.js" has an extension and gets the 404 below instead of HTML.
      if (isPage && (await serveFile(request, response, '/index.html'))) return;
      if (isPage) throw new Refusal('No web app', 'The web app has not been built yet.');
    }
    sendError(request, response, router.explainMiss(method, path), 404);
  };

  return async (request: IncomingMessage, response: ServerResponse) => {
    const path = pathOf(request);
    // Control calls leave here, before the log and the faults, so a fault that matches every path
    // can't block the call that would clear it.
    if (path.startsWith('/control/')) return answerControl(service, request, response);
    allowOrigin(request, response);
    // By the same clock as the records, which a test may have set.
    response.setHeader('Date', new Date().toUTCString());
    if (request.method === 'OPTIONS') return response.writeHead(204).end();
    try {
      await answerCall(request, response, path);
    } catch (error) {
      // Once headers are out, no error answer can follow, so the response is merely ended. A path
      // such as "/%zz" makes decodeURIComponent throw a URIError, which is the caller's mistake
      // and is reported as a malformed address.
      if (response.headersSent || response.destroyed) response.end();
      else
        sendError(request, response, error instanceof URIError ? malformed('Unknown address', path) : error);
    }
  };
}

/** Starts the service on this machine's own interface; fails when the port is taken. */
export async function startService({
  port,
  host = '127.0.0.1',
  staticDir = 'dist/web',
  offers,
  say,
}: Options) {
  const service = createService(areas, offers, say);
  // Idle connections are the callers' to close: here it could be done in the moment in which the next call comes.
  const server = createServer({ keepAliveTimeout: 0 }, createHandler(service, resolve(staticDir)));
  // Waits until the port is held. A listen error rejects the promise, and nothing below it runs.
  await new Promise<void>((done, fail) => {
    server.once('error', fail);
    server.listen(port, host, done);
  });
  service.sendOfferedCodes();
  // Events of all areas share one map, so of two areas that declare the same name the later one in
  // the list wins.
  const events = new Map(areas.flatMap((area) => Object.entries(area.events ?? {})));
  const sockets = attachSocket(server, {
    userIdForToken: (token) => service.userForToken(token)?.id ?? null,
    canJoin: (userId, kind, id) => canJoin(service.state, userId, kind, id),
    // The user is looked up anew for each event and refused if gone. An event that no area
    // declares gives undefined.
    answer(userId, event, data) {
      const me = found(service.state.users.get(userId), 'User');
      return events.get(event)?.({ service, state: service.state, me, data });
    },
    log: service.log.add,
  });
  service.sockets = sockets;
  return {
    url: `http://${host}:${(server.address() as AddressInfo).port}`,
    getState: () => service.state,
    // Pending turns of the players are cleared before the connections go. Idle connections have no
    // timeout here, so they are cut rather than waited for.
    async close() {
      service.players.clear();
      server.closeAllConnections();
      await sockets.close();
    },
  };
}
