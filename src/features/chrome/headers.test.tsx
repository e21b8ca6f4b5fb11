/*
 * Checks the header from its options to what is drawn: title, buttons, hiding by route parameters
 * and background colour. The header is rendered inside a fixed store and a fake navigation
 * context, and then looked at through roles and labels as a user would meet it. The navigation
 * mocks are shared by the tests here.
 */
import { NavigationContext } from '@react-navigation/native';
import { legacy_createStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { appInfoActions } from '@/runtime/appInfo/actions';
import { appInfoPersistedReducer } from '@/runtime/appInfo/persistedSlice';
import type { AppState } from '@/runtime/store/state';
import { getPropsFromNavOptions, type NavHeaderProps } from './headerProps';
import { NavHeader } from './NavHeader';
import { TabViewTitle } from './TabView';

/**
 * Nothing in these tests resets the mocks, so toHaveBeenCalledOnce holds only while a single test
 * clicks the buttons.
 */
const navigation = { goBack: vi.fn(), toggleDrawer: vi.fn() };

/**
 * With drawer false, toggleDrawer is overwritten with undefined, as for a screen that has no
 * drawer around it.
 */
const withContexts = (props: NavHeaderProps, drawer = true, state: Partial<AppState> = {}) => (
  <Provider store={legacy_createStore(() => state)}>
    <NavigationContext.Provider
      value={{ ...navigation, ...(!drawer && { toggleDrawer: undefined }) } as never}
    >
      <NavHeader {...props} />
    </NavigationContext.Provider>
  </Provider>
);
const show = (props: NavHeaderProps, drawer?: boolean) => render(withContexts(props, drawer));

/**
 * Gives null rather than throwing, so that a missing button can be tested too.
 */
const button = (name: string) => screen.queryByRole('button', { name });

// The null title has to come out as undefined, and the explicit false must not be replaced by the
// default of true.
test('a screen says with its options what its header shows', () => {
  expect(getPropsFromNavOptions({ title: null, CVnNav__showLeft: false })).toEqual({
    title: undefined,
    customLeft: undefined,
    customTitle: undefined,
    customRight: undefined,
    titleSuperscript: undefined,
    hideMenu: false,
    showLeft: false,
    showRight: true,
    showTitle: true,
    isModal: undefined,
    defaultTextAndIconColor: undefined,
    style: undefined,
  });
  expect(getPropsFromNavOptions()).toMatchObject({ showLeft: true, hideMenu: false });
});

// Buttons are compared in document order, so the left one comes before the menu.
test.each<[string, NavHeaderProps, heading: string | undefined, buttons: string[]]>([
  ['a tab’s page', { showLeft: false }, 'CorvanaRISE TOGETHER.', ['Menu']],
  ['a tab’s page with a title', { showLeft: false, title: 'Packs' }, 'Packs', ['Menu']],
  ['a screen above another', { title: 'Packs' }, 'Packs', ['Back', 'Menu']],
  ['a dialog', { title: 'Packs', isModal: true }, 'Packs', ['Close', 'Menu']],
  ['a screen without a menu', { title: 'Packs', hideMenu: true }, 'Packs', ['Back']],
  ['a bare header', { showLeft: false, showRight: false, showTitle: false }, undefined, []],
  [
    'own elements',
    { customLeft: <View />, customTitle: () => <TabViewTitle text="Own" />, customRight: <View /> },
    'Own',
    [],
  ],
])('%s has its own title and buttons', (_, props, heading, buttons) => {
  show(props);
  expect(screen.queryByRole('heading')?.textContent).toBe(heading);
  expect(screen.queryAllByRole('button').map((element) => element.getAttribute('aria-label'))).toEqual(
    buttons,
  );
});

// The second render has no drawer to toggle, and so must offer no menu button.
test('the buttons go back and open the menu, where there is one', () => {
  const { unmount } = show({ title: 'Packs', titleSuperscript: ' ' });
  fireEvent.click(button('Back') as HTMLElement);
  expect(navigation.goBack).toHaveBeenCalledOnce();
  fireEvent.click(button('Menu') as HTMLElement);
  expect(navigation.toggleDrawer).toHaveBeenCalledOnce();
  // Without this the first header would stay in the document and its menu button would still be
  // found.
  unmount();
  show({ title: 'Packs' }, false);
  expect(button('Menu')).toBeNull();
});

test('only a change takes a header away, and not while it is held', () => {
  const at = (params: object) => withContexts({ title: 'Packs', route: { params } });
  const isSeen = () => button('Back') !== null;
  // A header that starts out as HIDDEN is still drawn; it takes a change from one value to another
  // to hide it.
  const { rerender } = render(at({ headerVisibility: 'HIDDEN' }));
  expect(isSeen()).toBe(true);
  rerender(at({ headerVisibility: 'DEFAULT' }));
  // The wish changes to HIDDEN here, but the header is held and has to stay.
  rerender(at({ headerVisibility: 'HIDDEN', headerVisibilityChangeDisabled: true }));
  expect(isSeen()).toBe(true);
  // The wish is the same as before; letting go of the header is enough for it to be carried out.
  rerender(at({ headerVisibility: 'HIDDEN' }));
  expect(isSeen()).toBe(false);
  // Without the parameter the header goes back to its usual form.
  rerender(at({}));
  expect(isSeen()).toBe(true);
});

test.each([
  ['temp', 'rgb(244, 13, 68)'],
  ['dev', 'rgb(255, 136, 50)'],
  ['staging', 'rgb(255, 241, 97)'],
  ['beta', 'rgb(24, 228, 191)'],
  ['prod', 'rgb(255, 255, 255)'],
  [undefined, 'rgb(255, 255, 255)'],
])('the header shows by its colour that the code comes from %s', (environment, color) => {
  // The real reducer builds the state from its initial value, so the test doesn't depend on how
  // the slice stores the environment.
  const update = appInfoActions.setCodePushVersion({ environment });
  const state = { APP_INFO_PERSISTED: appInfoPersistedReducer(undefined, update) };
  render(withContexts({ customTitle: <View testID="title" /> }, true, state));
  const colors: string[] = [];
  // Any ancestor of the title may carry the colour, so the backgrounds are gathered all the way
  // up.
  for (let box = screen.getByTestId('title').parentElement; box; box = box.parentElement)
    colors.push(getComputedStyle(box).backgroundColor);
  expect(colors).toContain(color);
});
