/**
 * Lets all clocks and pauses of a test run so many times faster, those of the service too: the app waits for seconds or
 * minutes before it tries again. Calls take as long as ever.
 */
export const hurry = (speed: number) => {
  const [RightDate, start, passed] = [Date, Date.now(), performance.now.bind(performance)];
  class FastDate extends RightDate {
    constructor(...given: [number]) {
      super(...(given.length > 0 ? given : ([FastDate.now()] as const)));
    }
    static now = () => start + Math.floor((RightDate.now() - start) * speed);
  }
  vi.stubGlobal('Date', FastDate);
  vi.spyOn(performance, 'now').mockImplementation(() => passed() * speed);
  for (const name of ['setTimeout', 'setInterval'] as const) {
    const begin = globalThis[name] as (work: () => void, time: number, ...given: unknown[]) => unknown;
    vi.stubGlobal(name, (work: () => void, time = 0, ...given: unknown[]) =>
      begin(work, time / speed, ...given),
    );
  }
};
