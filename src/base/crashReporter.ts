/*
 * Builds reports about errors and messages, announces them as device events and posts them to the
 * crash service. `sendException` and `sendMessage` prepare the content and meet in `report`, which
 * adds the common fields and decides whether to send. Settings, user and last fingerprint are
 * module state: before `startReporter` has run, a report goes no further than the device event.
 */
import type { Severity } from './apiErrors';
import { emitDeviceEvent } from './device/events';
import { onUncaughtError } from './device/uncaught';
import { createUuid } from './device/uuid';
import { maskMessage, maskSecrets } from './secrets';
import { env } from './settings';

export type ReportExtra = Readonly<Record<string, unknown>>;

interface ReporterSettings {
  /** "https://KEY@HOST/PROJECT", as the service hands it out. */
  url: string;
  release: string;
  dist: string;
  ignoreErrors: readonly RegExp[];
  /**
   * Concerns plain messages only; exceptions bring their own stack.
   */
  attachStacktrace: boolean;
}

// An extra that says more than this describes a state, not a failure.
const MAX_EXTRA_LENGTH = 10_000;

let settings: ReporterSettings | null = null;
let user: { id: string } | null = null;
/**
 * Holds back direct repeats only: of A, A, B, A the service gets A, B, A.
 */
let lastSent = '';

export const startReporter = (chosen: ReporterSettings) => {
  settings = chosen;
  onUncaughtError((error) => sendException(error, {}, 'fatal'));
};

export const setReportedUser = (id: string | null) => {
  user = id === null ? null : { id };
};

const PLACE = /([^\s@(]+):(\d+):(\d+)\)?$/;

// Stacks begin with the error's message, which may go on for pages.
const MAX_FRAME_LENGTH = 1000;

const readFrame = (line: string) => {
  const place = line.length <= MAX_FRAME_LENGTH && PLACE.exec(line);
  // An empty list vanishes in `flatMap`, so lines without a place leave no frame.
  if (!place) return [];
  const [, filename, lineno, colno] = place;
  const name = line
    .slice(0, place.index)
    .replace(/^\s*at /, '')
    .replace(/[\s@(]+$/, '');
  return { function: name || '?', filename, lineno: Number(lineno), colno: Number(colno) };
};

/** The service wants the innermost call last. */
const readFrames = (stack = '') => stack.split('\n').flatMap(readFrame).reverse();

const send = async ({ url }: ReporterSettings, event: Record<string, unknown>) => {
  const { username, origin, pathname } = new URL(url);
  // An envelope is JSON line by line: its own header, the item's header, then the item.
  const lines = [{ event_id: event.event_id }, { type: 'event' }, event];
  await fetch(`${origin}/api${pathname}/envelope/?sentry_version=7&sentry_key=${username}`, {
    method: 'POST',
    body: lines.map((line) => JSON.stringify(line)).join('\n'),
  });
};

const report = (content: Record<string, unknown>, fingerprint: string) => {
  const event = {
    event_id: createUuid().replaceAll('-', ''),
    timestamp: Date.now() / 1000,
    platform: 'javascript',
    environment: env,
    release: settings?.release,
    dist: settings?.dist,
    user: user ?? undefined,
    ...content,
  };
  emitDeviceEvent('report', event);
  if (!settings || fingerprint === lastSent) return;
  // The patterns see the whole fingerprint, so for an exception they can match its name, message
  // or stack.
  if (settings.ignoreErrors.some((pattern) => pattern.test(fingerprint))) return;
  lastSent = fingerprint;
  send(settings, event).catch(() => {
    // There is no one left to tell.
  });
};

const toText = (value: unknown) => {
  if (typeof value !== 'object') return value;
  const text = JSON.stringify(value);
  return text.length > MAX_EXTRA_LENGTH ? `${text.slice(0, MAX_EXTRA_LENGTH)}…` : text;
};

/**
 * Masking comes first, while nested values still have fields; afterwards they are flat text.
 */
const describe = (extra: ReportExtra = {}) =>
  Object.fromEntries(Object.entries(maskSecrets(extra)).map(([name, value]) => [name, toText(value)]));

export const sendException = (thrown: unknown, extra?: ReportExtra, level?: Severity) => {
  const error = thrown instanceof Error ? thrown : new Error(String(thrown));
  // An error's message and stack are usually not enumerable, so they are named here by hand.
  // `Object.assign` adds the error's enumerable fields, such as a `code`, and what is left over
  // goes into the extras.
  const { name, message, stack, ...ownFields } = Object.assign(
    { name: error.name, message: error.message, stack: error.stack },
    error,
  );
  // In some engines the stack begins with the message.
  const frames = readFrames(stack?.replace(message, ''));
  const exception = { type: name, value: maskMessage(message), stacktrace: { frames } };
  // On equal names the caller's extra wins over the error's own field. The fingerprint holds the
  // unmasked message, but is only compared here and is not part of the event.
  report(
    { level, exception: { values: [exception] }, extra: { ...describe(ownFields), ...describe(extra) } },
    `${name}: ${message}\n${stack}`,
  );
};

export const sendMessage = (message: string, level: Severity = 'info') => {
  // The error is made only for its stack, which shows where the message came from.
  const frames = settings?.attachStacktrace ? readFrames(new Error(message).stack) : undefined;
  report({ level, message: maskMessage(message), stacktrace: frames && { frames } }, message);
};
