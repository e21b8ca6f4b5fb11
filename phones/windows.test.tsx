/*
 * Draws single parts of the app, without a login or the local service, to see what the back button
 * closes and what lies above what. The button is pressed by sending the device's own event. Where
 * Android and iOS differ, the expected value is chosen by platform, so the same test holds for
 * both.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react-native';
import { DeviceEventEmitter, Modal, Platform, TextInput } from 'react-native';
import { ScreenFrame } from '@/app/navigators/ScreenFrame';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { WindowLayer } from '@/ui/dialog/WindowLayer';
import { useLayer } from '@/ui/hooks/useLayer';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { CVN_SUPERIMPOSER_REF, CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { Text } from '@/ui/text/Text';

// A window that stays open would take what the next test shows.
afterEach(cleanup);

/**
 * Draws nothing: it only registers a layer, whose closing the test can then observe.
 */
const Card = ({ onClose }: { onClose(): void }) => {
  useLayer({ onEscape: onClose });
  return null;
};

test('the back button closes what is open on the screen that is seen, not on one below it', () => {
  const closed: string[] = [];
  // As much of a navigation as the layers need here. The card below is mounted last, so it would
  // be the one to close if the order of mounting decided.
  const on = (isFocused: boolean) => ({ isFocused: () => isFocused, getState: () => ({}) }) as never;
  render(
    <>
      <NavigationContext value={on(true)}>
        <Card onClose={() => closed.push('seen')} />
      </NavigationContext>
      <NavigationContext value={on(false)}>
        <Card onClose={() => closed.push('below')} />
      </NavigationContext>
    </>,
  );
  DeviceEventEmitter.emit('hardwareBackPress');
  expect(closed).toEqual(Platform.OS === 'android' ? ['seen'] : []);
});

test('the back button closes a menu that is still coming in', () => {
  const chosen: unknown[] = [];
  render(<CvnSuperimposerProvider />);
  act(() =>
    showActionSheet({ options: ['Delete', 'Cancel'], cancelButtonIndex: 1 }, (index) => chosen.push(index)),
  );
  const layout = { x: 0, y: 0, width: 390, height: 120 };
  // The menu learns its height, but nothing waits for its movement to end, so the press meets it
  // on its way in. Going back counts as "Cancel", hence index 1.
  fireEvent(screen.UNSAFE_getByProps({ role: 'menu' }), 'layout', { nativeEvent: { layout } });
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'));
  expect(chosen).toEqual(Platform.OS === 'android' ? [1] : []);
});

test("a dialog's screen is a window already, and opens no second one", () => {
  const draw = (isDialog: boolean) => (
    <ScreenFrame isDialog={isDialog} wayBack={{ canGoBack: () => false, goBack: () => {} }}>
      <CvnOverlay aria-label="Question">
        <Text>Really?</Text>
      </CvnOverlay>
    </ScreenFrame>
  );
  render(draw(true));
  expect(screen.getByText('Really?')).toBeTruthy();
  // The text is shown, yet without a `Modal`, because the frame is a dialog. Drawn again with
  // `isDialog` false, the same overlay needs one.
  expect(screen.UNSAFE_queryAllByType(Modal)).toHaveLength(0);
  screen.rerender(draw(false));
  expect(screen.UNSAFE_queryAllByType(Modal)).toHaveLength(1);
});

test('what lies above all screens lies above windows, too', () => {
  const draw = (isOpen: boolean) => (
    <>
      <CvnSuperimposerProvider />
      {isOpen && <WindowLayer />}
    </>
  );
  render(draw(true));
  act(() => {
    // `add` gives the id by which `show` then brings the view up.
    const host = CVN_SUPERIMPOSER_REF.current;
    host?.show({ id: host.add({ view: <Text>Copied</Text> }) });
  });
  // On iOS the top view is a native one, found by its name as a string; on Android it is a
  // `Modal`. Exactly one may match, or the query throws.
  const top = screen.UNSAFE_getByType(Platform.OS === 'ios' ? ('RNSFullWindowOverlay' as never) : Modal);
  expect(within(top).getByText('Copied')).toBeTruthy();
  screen.rerender(draw(false));
  // Once the window is gone the text must still be there, and not twice.
  expect(screen.getAllByText('Copied')).toHaveLength(1);
});

test('a link in a text that can be selected can also be pressed', () => {
  // On iOS a selectable text is drawn as an input, which is counted here. With a link in it, such
  // as "who.int", the count has to fall to 0.
  const inputs = () => screen.UNSAFE_queryAllByType(TextInput).length;
  const draw = (text: string) => (
    <Text enableParsingData selectable>
      {text}
    </Text>
  );
  render(draw('Rest and ice'));
  expect(inputs()).toBe(Platform.OS === 'ios' ? 1 : 0);
  screen.rerender(draw('Rest and ice, says who.int'));
  expect(inputs()).toBe(0);
  expect(screen.getByRole('link')).toBeTruthy();
});
