/*
 * Listens to the `analytics` device event, which every logged event passes, and checks the
 * properties found there. The module under test keeps its state between calls, so the steps build
 * on each other: silence before `initialize`, then the defaults, then what the setters left
 * behind.
 */
import { initialize, setAppOpenMethod, setItemEnterMethod, track } from './analytics';
import { onDeviceEvent } from './device/events';
import { APP_NAME, env, VERSION } from './settings';

const events: { name: string; properties: Record<string, unknown> }[] = [];
onDeviceEvent('analytics', (event) => void events.push(event));

afterEach(() => vi.useRealTimers());

test('an event carries its own properties and the standard ones, from the start of the client on', () => {
  vi.useFakeTimers({ now: new Date(2024, 4, 8, 14, 30) });
  track('case_enter', 'triggered');
  expect(events).toEqual([]);

  initialize('7', 'session');
  track('case_enter', 'triggered', {
    newItem: true,
    absent: undefined,
    app_open_method: 'mine',
    item_enter_method: 'mine',
    nested: [{ itemIsrl: 'CAEQ' }],
  });
  // 8 May 2024 (months count from zero) is a Wednesday, hence day 3; 14:30 gives 14 + 30 / 60 =
  // 14.5.
  const standard = {
    app_name: APP_NAME,
    environment: env,
    app_version: VERSION,
    time_of_day: 14.5,
    hour_of_day: 14,
    day_of_week: 3,
    app_open_method: 'normal',
  };
  expect(events).toEqual([
    {
      name: 'case_enter_triggered',
      properties: { ...standard, new_item: true, item_enter_method: 'mine', nested: [{ item_isrl: 'CAEQ' }] },
    },
  ]);

  setAppOpenMethod('url_link');
  setItemEnterMethod('FEED');
  // A given `time_of_day` wins over the clock, but a set enter method wins over the caller's.
  track('case_enter', 'triggered', { item_enter_method: 'mine', time_of_day: 3 });
  expect(events[1]?.properties).toEqual({
    ...standard,
    time_of_day: 3,
    app_open_method: 'url_link',
    item_enter_method: 'FEED',
  });
});
