// A start reads and decrypts every byte that is kept. Long lists of like records shrink to a tenth this way.
import { deflate, inflate } from 'pako/browser';
import { fromUrlBase64, toUrlBase64 } from '@/schema/base64';

/** Twice as fast as the usual one, and nearly as small. */
const LEVEL = 3;

export const pack = (data: unknown): string => toUrlBase64(deflate(JSON.stringify(data), { level: LEVEL }));

export const unpack = (text: string): unknown => JSON.parse(inflate(fromUrlBase64(text), { toText: true }));
