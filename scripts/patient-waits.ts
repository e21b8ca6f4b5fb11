/*
 * Replaces Vitest's two polling helpers on the shared `vi` object, so that calls naming no timeout
 * get PATIENCE.
 */
import { PATIENCE } from './patience.mts';

const patient = <Options extends object>(options?: number | Options) =>
  typeof options === 'number' ? options : { timeout: PATIENCE, ...options };

const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, patient(options));
vi.waitUntil = (check, options) => waitUntil(check, patient(options));
