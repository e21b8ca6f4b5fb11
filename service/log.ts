import type { IncomingHttpHeaders } from 'node:http';

interface LogEntry {
  n: number;
  at: string;
  kind: 'http' | 'socket';
  method?: string;
  path?: string;
  query?: object;
  headers?: IncomingHttpHeaders;
  body?: unknown;
  event?: string;
  data?: unknown;
  user_id?: number | null;
}

const KEPT_ENTRIES = 2000;
const KEPT_TEXT = 2000;

// An uploaded file would fill the log by itself.
const shorten = (_: string, value: unknown) =>
  typeof value === 'string' && value.length > KEPT_TEXT
    ? `${value.slice(0, KEPT_TEXT)}… (${value.length} characters)`
    : value;

/** What is nested too deeply to be written down is left out. */
const copyOf = (entry: Omit<LogEntry, 'n' | 'at'>) => {
  try {
    return JSON.parse(JSON.stringify(entry, shorten));
  } catch {
    return { ...entry, body: undefined, data: undefined };
  }
};

export function createLog() {
  let entries: LogEntry[] = [];
  let count = 0;
  return {
    add(entry: Omit<LogEntry, 'n' | 'at'>) {
      count += 1;
      entries.push({ n: count, at: new Date().toISOString(), ...copyOf(entry) });
      if (entries.length > KEPT_ENTRIES * 2) entries = entries.slice(-KEPT_ENTRIES);
    },
    after: (n: number) => entries.filter((entry) => entry.n > n),
    // The count goes on, so that a reader who asks "after N" never meets an old number again.
    clear() {
      entries = [];
    },
  };
}
