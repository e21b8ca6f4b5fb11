/*
 * Plays sequences of connection states against the banner and checks which text is on show after
 * each. `open` renders it over a tiny store and gives back two steps: `become` changes the
 * connection, and `look` changes whether the screen has the focus. Both go through `shownAfter`,
 * which moves the fake clock, so steps must be awaited one after the other.
 */
import { useIsFocused } from '@react-navigation/native';
import { legacy_createStore, type UnknownAction } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { User } from '@/models/user';
import { ConnectionState } from '@/runtime/socket/connectionState';
import { fakeLayout } from '@/ui/fakeLayout';
import { DEFAULT_BANNER_TTL } from '@/ui/overlay/CvnBanner';
import { CvnConnectivityBanner } from './CvnConnectivityBanner';

// The rest of the module stays real. The screen has the focus unless `look` says otherwise.
vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: vi.fn(() => true),
}));

const { CONNECTED, CONNECTING, DISCONNECTED } = ConnectionState;
const LOST = 'Not connected.';
const AGAIN = 'Connecting...';
const BACK = 'Connected.';

beforeAll(() => fakeLayout({ width: 300, height: 20 }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const open = (first: ConnectionState, isStaff = true, onlyShowOnDisconnect = true) => {
  const USER = User.fromJS({ id: 9, isStaff });
  const stateWith = (connectionStatus: unknown) => ({
    MY_USER: { ...INITIAL_MY_USER, USER },
    SOCKET: { connectionStatus },
  });
  // An action without a `status`, such as the one Redux sends at the start, leaves the state as it
  // is, so the store begins with `first`.
  const store = legacy_createStore((state = stateWith(first), { status }: UnknownAction) =>
    status ? stateWith(status) : state,
  );
  const view = () => (
    <Provider store={store}>
      <CvnConnectivityBanner onlyShowOnDisconnect={onlyShowOnDisconnect} />
    </Provider>
  );
  const { rerender } = render(view());
  /** What shows after it, once all that came before has gone. */
  const shownAfter = async (change: () => unknown) => {
    // Two lifetimes let earlier banners go. After the change only half a lifetime passes, so a new
    // banner is still up when the texts are read.
    await act(() => vi.advanceTimersByTimeAsync(2 * DEFAULT_BANNER_TTL));
    await act(async () => void change());
    await act(() => vi.advanceTimersByTimeAsync(DEFAULT_BANNER_TTL / 2));
    // Gives '' when nothing shows. A banner left over would show up as "Not connected.,Connected."
    // and fail the comparison.
    return [LOST, AGAIN, BACK].filter((text) => screen.queryByText(text)).join();
  };
  return {
    become: (status: ConnectionState) => shownAfter(() => store.dispatch({ type: 'BECOME', status })),
    look: (isFocused: boolean) =>
      shownAfter(() => {
        // The mock must change before the rerender, since the hook is read while rendering.
        vi.mocked(useIsFocused).mockReturnValue(isFocused);
        rerender(view());
      }),
  };
};

// `how` is spread into `open`, so what a case leaves out takes the defaults: staff, and banners
// only after a loss. The last step of the first story shows that a loss is forgotten once the
// connection is back.
test.each<[string, how: Parameters<typeof open>, story: [ConnectionState, string][]]>([
  [
    'a connection that is lost and comes back',
    [CONNECTED],
    [
      [DISCONNECTED, LOST],
      [CONNECTING, AGAIN],
      [CONNECTED, BACK],
      [CONNECTING, ''],
    ],
  ],
  [
    'none that is only made anew',
    [CONNECTED],
    [
      [CONNECTING, ''],
      [CONNECTED, ''],
    ],
  ],
  [
    'one that was lost before the chat was opened',
    [DISCONNECTED],
    [
      [CONNECTING, AGAIN],
      [CONNECTED, BACK],
    ],
  ],
  [
    'every change, where that is wanted',
    [CONNECTED, true, false],
    [
      [CONNECTING, AGAIN],
      [CONNECTED, BACK],
    ],
  ],
  [
    'nothing to anybody else',
    [CONNECTED, false],
    [
      [DISCONNECTED, ''],
      [CONNECTING, ''],
      [CONNECTED, ''],
    ],
  ],
])('staff are told of %s', async (_, how, story) => {
  const { become } = open(...how);
  // The status stands in both pairs so that a failure names the step it happened at.
  for (const [status, text] of story) expect([status, await become(status)]).toEqual([status, text]);
});

test('whoever comes back to a chat is told what has become of the connection meanwhile', async () => {
  const { become, look } = open(CONNECTED);
  // Losing the focus shows nothing, nor does the loss that follows; only the return brings the
  // banner.
  expect(await look(false)).toBe('');
  expect(await become(DISCONNECTED)).toBe('');
  expect(await look(true)).toBe(LOST);
});
