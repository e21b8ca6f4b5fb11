import { growth } from '../../bench/growth';
import * as analytics from './analytics';
import { determineSentryExceptionLevel, isGreaterSeverity, ResponseError, type Severity } from './apiErrors';
import { onDeviceEvent } from './device/events';
import { captureException, login, logout } from './reports';
import { hideValue } from './secrets';

const reports: Record<string, unknown>[] = [];
const events: { name: string; properties: Record<string, unknown> }[] = [];
onDeviceEvent('report', (report) => void reports.push(report));
onDeviceEvent('analytics', (event) => void events.push(event));

beforeEach(() => {
  reports.length = 0;
  events.length = 0;
  analytics.initialize('7', 'session');
});

const level = (name?: string) => ({ title: 'x', level: name as Severity });

test.each([
  ['no extras', undefined, 'error'],
  ['a level', { level: 'fatal' }, 'fatal'],
  ['a warning and an error', { errors: [level('warning'), level('error')] }, 'error'],
  ['an error without a level', { errors: [level('warning'), level()] }, undefined],
  ['no errors', { errors: [] }, undefined],
])('a failure with %s goes to the crash reporter', (_what, extra, expected) => {
  captureException(new Error('Oh'), extra);
  expect(reports).toHaveLength(1);
  expect(reports[0]?.level).toBe(expected);
  expect(events).toEqual([]);
});

test.each([[{ level: 'warning' }], [{ errors: [level('warning'), level('debug')] }]])(
  'a failure with %j is an analytics event',
  (extra) => {
    captureException(new TypeError('Oh'), { ...extra, itemIsrl: 'CAEQ' });
    expect(reports).toEqual([]);
    expect(events).toMatchObject([
      {
        name: 'sentry_warning_exception_triggered',
        properties: {
          error_name: 'TypeError',
          error_message: 'Oh',
          error_severity: 'warning',
          item_isrl: 'CAEQ',
        },
      },
    ]);
  },
);

test('severities rank from fatal to debug, and unknown ones above all', () => {
  expect(isGreaterSeverity('error', 'warning')).toBe(true);
  expect(isGreaterSeverity('warning', 'warning')).toBe(false);
  expect(isGreaterSeverity(undefined, 'fatal')).toBe(true);
  expect(isGreaterSeverity('fatal', 'odd')).toBe(false);
  expect(determineSentryExceptionLevel('no list')).toBeUndefined();
});

test('no secret leaves the device with a report', () => {
  hideValue('abc-login-token');
  const verify = (_code: string, _to: object) => undefined;
  const circular: Record<string, unknown> = { itemId: 'seen https://a.example/x?token=t0k3n&b=1' };
  circular.self = circular;

  captureException(new ResponseError(verify, 'AUTH:VERIFY__REQUEST', ['123456', { identifier: 'ada' }]), {
    data: { card_number: '4242', headers: { 'Auth-Token': 'x1y2' }, noteId: 'abc-login-token', kept: 5 },
    circular,
    join: {
      et: 'j01n',
      expiringToken: 'j01n',
      id: '/case/x?et=j01n&set=open',
      stripe_source_token: 'tok_1',
    },
    args: [7, '+12015550123', { new_email: 'ada', identifier: 'ada@example.org', file: 'JVBERi0' }],
  });
  // By chance, an id or a time may hold any of these letters and digits.
  const isRandom = (name: string) => name === 'event_id' || name === 'timestamp';
  const report = JSON.stringify(reports, (name, value) => (isRandom(name) ? undefined : value));
  expect(report).toContain(
    String.raw`Call to AUTH:VERIFY__REQUEST with data [\"string\",[\"identifier\"]] errored out`,
  );
  expect(report).toContain('kept');
  expect(report).toContain('b=1');
  expect(report).toContain('set=open');
  expect(report).not.toMatch(/j01n|tok_1/);
  expect(report).not.toMatch(/123456|4242|x1y2|abc-login-token|t0k3n|2015550123|ada|JVBERi0/);
});

test.each<[string, (times: number) => string]>([
  ['words', (times) => 'token'.repeat(times)],
  ['blanks', (times) => `Bad value: x${' '.repeat(times)}x`],
  ['data', (times) => `{"a":1,"b":[2]},`.repeat(times)],
])('a long text of %s holds nobody up', (_, write) => {
  const report = (times: number) => captureException(new Error(write(times)), { text: write(times) });
  expect(growth(report, 1_000)).toBeLessThan(24);
  expect(JSON.stringify(reports)).toContain(JSON.stringify(write(1_000)).slice(1, -1));
});

test('reports name the user only while there is one', () => {
  login('7');
  captureException(new Error('signed in'));
  logout();
  captureException(new Error('signed out'));
  expect(reports.map(({ user }) => user)).toEqual([{ id: '7' }, undefined]);
});
