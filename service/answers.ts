/*
 * Turns a raw HTTP request into a path, a query string and a JSON record, and writes what a
 * handler answered back as content, a redirect or JSON. JSON answers go through sendJson, which
 * fills in origins from the Host header of the request. A failure, such as a refusal thrown by
 * readBody, reaches the client through sendError in the same envelope of result and errors as a
 * success. allowOrigin only sets headers, so it has to run before a send function writes the head.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { fillLinkTarget, fillOrigins, isLoopbackHost } from './origin';
import { sendContent } from './ranges';
import { asRefusal, malformed } from './refusal';
import { type Answer, RawAnswer, Redirect, TopLevel } from './router';
import { isRecord, type Json, type JsonRecord } from './shape';

const MAX_BODY = 32 * 1024 * 1024;

/** The app shows the note editor and documents in frames; in development it comes from another port. */
const OWN_FRAMES = "frame-ancestors 'self' http://localhost:* http://127.0.0.1:*";

/**
 * The limit of 1 keeps what stands before the first question mark: '/a?b=1?c' gives '/a'.
 */
export const pathOf = (request: IncomingMessage) => (request.url ?? '/').split('?', 1)[0] ?? '/';
/**
 * The rest is joined again, so a question mark within the query survives: '/a?b=1?c' gives
 * 'b=1?c'.
 */
export const searchOf = (request: IncomingMessage) => (request.url ?? '').split('?').slice(1).join('?');

export async function readBody(request: IncomingMessage): Promise<JsonRecord> {
  const chunks: Buffer[] = [];
  let size = 0;
  // A body that is too long is read to its end all the same, or the sender would never see the answer.
  for await (const chunk of request) {
    size += chunk.length;
    // The size keeps growing after the limit is passed, so chunks stays empty from then on and
    // memory holds no more than MAX_BODY.
    if (size <= MAX_BODY) chunks.push(chunk);
    else chunks.length = 0;
  }
  if (size > MAX_BODY) throw malformed('File too large', 'The service takes at most 32 MB at a time.');
  // A request without a body counts as an empty record, where JSON.parse would throw on the empty
  // text.
  if (size === 0) return {};
  let body: Json;
  try {
    body = JSON.parse(Buffer.concat(chunks).toString('utf8'));
  } catch {
    throw malformed('Request not understood', 'Its body is no valid JSON.');
  }
  if (!isRecord(body)) throw malformed('Request not understood', 'Its body must be a JSON record.');
  return body;
}

/** Pages served by another port of this machine (the development server) may call the service too. */
export function allowOrigin(request: IncomingMessage, response: ServerResponse): void {
  const { origin } = request.headers;
  // What a browser says after it has followed a short link to another host.
  if (origin === 'null' && request.method === 'GET')
    response.setHeader('Access-Control-Allow-Origin', origin);
  // The origin 'null' is no URL and stops here, so it never gets the credentials header below.
  if (!origin || !URL.canParse(origin) || !isLoopbackHost(new URL(origin).host)) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Expose-Headers', 'Date');
  // The caller's own origin is echoed above, so a cache must keep the answers for different
  // origins apart.
  response.setHeader('Vary', 'Origin');
  if (request.method !== 'OPTIONS') return;
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, DELETE');
  response.setHeader(
    'Access-Control-Allow-Headers',
    'auth-token, device_id, app-version, user-agent, user-agent-source, os-type, app, mobile-verification, content-type',
  );
  response.setHeader('Access-Control-Max-Age', '600');
}

export function sendJson(request: IncomingMessage, response: ServerResponse, body: unknown, status = 200) {
  // A string is taken for finished JSON and is not quoted a second time.
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Cache-Control': 'no-store',
  });
  response.end(fillOrigins(text, request.headers.host));
}

export function sendAnswer(request: IncomingMessage, response: ServerResponse, answer: Answer) {
  if (answer instanceof RawAnswer) {
    sendContent(request, response, answer.content, {
      'Content-Type': answer.type,
      'X-Content-Type-Options': 'nosniff',
      'Content-Security-Policy': OWN_FRAMES,
      ...(answer.isPrivate && { 'Cache-Control': 'no-store' }),
    });
  } else if (answer instanceof Redirect) {
    response.writeHead(302, { Location: fillLinkTarget(answer.link, request.headers.host) }).end();
  } else if (answer instanceof TopLevel) sendJson(request, response, { ...answer.fields, errors: [] });
  else sendJson(request, response, { result: answer, errors: [] });
}

export function sendError(
  request: IncomingMessage,
  response: ServerResponse,
  error: unknown,
  status?: number,
) {
  const refusal = asRefusal(error);
  // A status given by the caller wins over the one that the refusal carries.
  sendJson(request, response, { result: null, errors: [refusal.toWire()] }, status ?? refusal.status);
}
