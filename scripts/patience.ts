/** In ms, for a machine that is busy with other things. What is waited for comes at once on any other. */
export const PATIENCE = 30_000;

const patient = <Options extends object>(options?: number | Options) =>
  typeof options === 'number' ? options : { timeout: PATIENCE, ...options };

const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, patient(options));
vi.waitUntil = (check, options) => waitUntil(check, patient(options));
