/*
 * Answers requests with files from one folder and keeps their contents in memory. A path is first
 * resolved and checked against the folder, then looked up in a map whose entries are renewed when
 * the file's modification time changes. Compressed forms are made on first demand and live in the
 * same entry, so they vanish together with the outdated content. When the handler gives false it
 * has not touched the response, so the caller can still answer in another way.
 */
import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { sendContent } from './ranges';

const MIME_TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.heic': 'image/heic',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpeg': 'image/jpeg',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.mov': 'video/quicktime',
  '.mp4': 'video/mp4',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
};

const COMPRESSIBLE = /^(text|application\/(json|wasm|manifest)|image\/svg|font\/ttf)/;
// The bundler writes a hash of the content into these names, so a changed file has another address.
const HASHED = /[-.][0-9a-f]{16,}\.\w+$/;

/**
 * The order of the keys is the order of preference: a client that accepts both gets `br`.
 */
const encoders = {
  br: (content: Buffer) =>
    promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: (content: Buffer) => promisify(gzip)(content),
};
type Encoding = keyof typeof encoders;

interface Stored {
  changedAt: number;
  content: Buffer;
  /**
   * Holds promises, not buffers, so that requests arriving during a compression share it.
   */
  encoded: Partial<Record<Encoding, Promise<Buffer>>>;
}

/** Serves the files of one folder; nothing outside of it can be reached. */
export function createStaticFiles(folder: string) {
  const files = new Map<string, Stored>();

  const load = async (path: string): Promise<Stored | null> => {
    const info = await stat(path).catch(() => null);
    if (!info?.isFile()) return null;
    const known = files.get(path);
    if (known?.changedAt === info.mtimeMs) return known;
    // The time was taken before the content is read. If the file changes in between, the entry
    // carries the older time and the next request loads it again.
    const stored = { changedAt: info.mtimeMs, content: await readFile(path), encoded: {} };
    files.set(path, stored);
    return stored;
  };

  const encodingFor = (request: IncomingMessage, type: string): Encoding | null => {
    if (!COMPRESSIBLE.test(type)) return null;
    const accepted = `${request.headers['accept-encoding'] ?? ''}`;
    return (Object.keys(encoders) as Encoding[]).find((name) => accepted.includes(name)) ?? null;
  };

  /** Answers with the file at `path`; false when there is none. */
  return async (request: IncomingMessage, response: ServerResponse, path: string): Promise<boolean> => {
    const full = normalize(join(folder, path));
    // The separator keeps out neighbours with the same beginning: for `/srv/app`, the path
    // `../app-old/x` becomes `/srv/app-old/x` and fails. `folder` must come without a trailing
    // separator, or no path matches.
    if (path.includes('\0') || !full.startsWith(normalize(folder) + sep)) return false;
    const file = await load(full);
    if (!file) return false;
    const type = MIME_TYPES[extname(full).toLowerCase()] ?? 'application/octet-stream';
    // Made of modification time and size in base 36; a size of 1296 bytes reads "100".
    const etag = `"${file.changedAt.toString(36)}-${file.content.length.toString(36)}"`;
    response.setHeader('Content-Type', type);
    response.setHeader('X-Content-Type-Options', 'nosniff');
    // A page can't say this itself.
    if (type.startsWith('text/html')) response.setHeader('Content-Security-Policy', "frame-ancestors 'self'");
    response.setHeader('Vary', 'Accept-Encoding');
    response.setHeader('ETag', etag);
    response.setHeader(
      'Cache-Control',
      HASHED.test(full) ? 'public, max-age=31536000, immutable' : 'no-cache',
    );
    // Comes after the headers, so that a 304 carries them too, and before any compression is
    // started.
    if (request.headers['if-none-match'] === etag) {
      response.writeHead(304).end();
      return true;
    }
    const encoding = encodingFor(request, type);
    if (encoding) {
      response.setHeader('Content-Encoding', encoding);
      file.encoded[encoding] ??= encoders[encoding](file.content);
    }
    sendContent(request, response, (encoding && (await file.encoded[encoding])) || file.content);
    return true;
  };
}
