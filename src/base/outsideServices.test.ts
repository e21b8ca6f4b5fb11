/** Loads the modules anew, as a build with these values would. */
const build = async (values: Record<string, string>) => {
  // The values must be in place before the imports below, and the module cache emptied, or modules
  // loaded earlier would keep the settings and state of the previous build.
  for (const [name, value] of Object.entries(values)) vi.stubEnv(`EXPO_PUBLIC_${name}`, value);
  vi.resetModules();
  // Each call gets a Response of its own, because a body can be read only once.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('{}'));
  return {
    reports: await import('./reports'),
    analytics: await import('./analytics'),
    settings: await import('./settings'),
  };
};

/**
 * Reads the requests from the mocked fetch, oldest first. A request without a body shows up as the
 * text "undefined".
 */
const sent = () =>
  vi.mocked(fetch).mock.calls.map(([url, options]) => ({ url, body: String(options?.body) }));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.restoreAllMocks();
});

test('a build with an address of the crash reporter sends each failure once', async () => {
  const { reports } = await build({ ENV: 'beta', SENTRY_URL_RN: 'https://key@crashes.example/42' });
  await reports.setupSentry('9.3.1');
  const error = new Error('Oh');
  reports.captureException(error, { list: [1, { a: 2 }] });
  reports.captureException(error);
  reports.captureException(new Error("Attempted to assign to read-only property 'cont'"));

  // Three captures make one request: neither the same error object again nor the message about a
  // read-only property adds another.
  expect(sent()).toHaveLength(1);
  expect(sent()[0]?.url).toBe('https://crashes.example/api/42/envelope/?sentry_version=7&sentry_key=key');
  // An envelope is made of lines: its own header, the header of the item, then the event, which is
  // therefore at index 2.
  const event = JSON.parse(sent()[0]?.body.split('\n')[2] ?? '');
  // Frames run from the outermost call to the innermost, so the last one is where the error was
  // made, in this test.
  expect(event.exception.values[0].stacktrace.frames.at(-1)).toMatchObject({
    filename: expect.stringContaining('outsideServices.test.ts'),
    lineno: expect.any(Number),
  });
  // Nested extra values are expected as JSON text, not as objects.
  expect(event).toMatchObject({
    release: 'com.corvana.app.beta-9.3.1',
    dist: '9.3.1',
    exception: { values: [{ type: 'Error', value: 'Oh' }] },
    extra: { list: '[1,{"a":2}]' },
  });
});

// The failures are functions so that each arises only when fetch is called; a promise rejected in
// the table itself would count as unhandled before its test ran.
test.each<[string, () => Promise<Response>]>([
  ['no connection', () => Promise.reject(new TypeError('offline'))],
  ['a service that is down', async () => new Response('', { status: 503 })],
  ['too many requests', async () => new Response('', { status: 429 })],
])(
  'a build with a key of the analytics service sends events together, and again after %s',
  async (_what, fail) => {
    const { analytics } = await build({ AMPLITUDE_API_KEY: 'key' });
    vi.useFakeTimers();
    analytics.initialize('7', 'session');
    // Only the first request fails; later ones fall back to the answer that `build` has set up.
    vi.mocked(fetch).mockImplementationOnce(fail);
    analytics.track('a', 'clicked');
    await vi.runAllTimersAsync();
    analytics.track('b', 'clicked');
    await vi.runAllTimersAsync();

    // The second request holds both events in order: the one that failed was kept and went out
    // along with the next.
    const events = JSON.parse(sent()[1]?.body ?? '').events;
    expect(events.map((event: { event_type: string }) => event.event_type)).toEqual([
      'a_clicked',
      'b_clicked',
    ]);
  },
);

test('analytics know the device again at the next start', async () => {
  vi.useFakeTimers();
  // Each start loads the modules anew, so an id held only in a module's variable would be lost
  // between the two. The last request is read because the first start has sent one as well.
  const start = async () => {
    const { analytics } = await build({ AMPLITUDE_API_KEY: 'key' });
    analytics.initialize('', 'session');
    analytics.track('a', 'clicked');
    await vi.runAllTimersAsync();
    return JSON.parse(sent().at(-1)?.body ?? '').events[0].device_id;
  };
  const first = await start();
  expect(first).toHaveLength(36);
  expect(await start()).toBe(first);
});

test('a build without keys sends nothing', async () => {
  const { reports, analytics } = await build({});
  vi.useFakeTimers();
  await reports.setupSentry('9.3.1');
  analytics.initialize('7', 'session');
  analytics.track('a', 'clicked');
  reports.captureException(new Error('Oh'));
  // Runs out all timers, so that a delayed sending would show up, too.
  await vi.runAllTimersAsync();
  expect(sent()).toEqual([]);
});

// Without ENV the build counts as dev, but an empty ENV stays empty and matches no environment.
// IS_TEMP takes effect only when spelled "true" in lower case. Only the settings listed in a row
// are compared.
test.each([
  [{}, { env: 'dev', IS_DEV: true, IS_PROD: false, IS_TEMP: false }],
  [
    { ENV: '', IS_TEMP: 'TRUE' },
    { env: '', IS_DEV: false, IS_STAGING: false, IS_PROD: false, IS_TEMP: false },
  ],
  [
    { ENV: 'prod', IS_TEMP: 'true', ROOT_URL: 'https://a.example', CHAT_ROOT_URL: 'https://chat.example' },
    {
      IS_PROD: true,
      IS_TEMP: true,
      apiUrlV3: 'https://a.example/apps/cases/api/v3',
      CVN_NOTE_ROOT_URL: 'https://a.example',
      CVN_CHAT_ROOT_URL: 'https://chat.example',
    },
  ],
])('a build with %j', async (values, expected) => {
  expect((await build(values as Record<string, string>)).settings).toMatchObject(expected);
});
