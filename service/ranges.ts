import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http';

/** The first and the last byte that are asked for. Nothing for a header that asks for several ranges, or for none. */
function readRange(header = '', size: number): [number, number] | undefined {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header) ?? [];
  if (from) return [Number(from), Math.min(to ? Number(to) : size, size - 1)];
  return to ? [Math.max(size - Number(to), 0), size - 1] : undefined;
}

/** Sends all of it, or the part that is asked for: players seek by that, and Safari plays no video without it. */
export function sendContent(
  request: IncomingMessage,
  response: ServerResponse,
  content: string | Buffer,
  headers: OutgoingHttpHeaders = {},
) {
  const bytes = typeof content === 'string' ? Buffer.from(content) : content;
  const send = (status: number, part: Buffer, range?: string) =>
    response
      .writeHead(status, {
        ...headers,
        'Accept-Ranges': 'bytes',
        'Content-Length': part.length,
        ...(range && { 'Content-Range': `bytes ${range}/${bytes.length}` }),
      })
      .end(part);

  const range = readRange(request.headers.range, bytes.length);
  if (!range) return send(200, bytes);
  const [first, last] = range;
  if (first > last) return send(416, Buffer.alloc(0), '*');
  return send(206, bytes.subarray(first, last + 1), `${first}-${last}`);
}
