/*
 * Checks which theme the app shows for a setting and a system scheme, and how the theme reaches
 * components. The system is a fake whose scheme the tests turn by hand, and timers are faked so
 * that the delay after a return to the app can be stepped through exactly.
 */
import { legacy_createStore as createStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react';
import { Appearance, type ColorSchemeName } from 'react-native';
import { Provider } from 'react-redux';
import { emitDeviceEvent } from '@/base/device/events';
import { DarkMode } from '@/runtime/appInfo/actions';
import { THEMES } from './themes';
import { ThemeProvider, useTheme, useThemeAndThemeOptionIsDark } from './useTheme';
import { useThemeOption } from './useThemeOption';

const system = () => {
  let scheme: ColorSchemeName | undefined;
  // Does nothing until a listener subscribes, so turning the scheme before the hook renders
  // changes only what `getColorScheme` answers.
  let reportScheme = () => {};
  vi.spyOn(Appearance, 'getColorScheme').mockImplementation(() => scheme as ColorSchemeName);
  vi.spyOn(Appearance, 'addChangeListener').mockImplementation((listener) => {
    // Reads the scheme when called, not when subscribed. Only the latest listener is kept, which
    // is enough for one hook at a time.
    reportScheme = () => listener({ colorScheme: scheme as ColorSchemeName });
    return { remove() {} };
  });
  return {
    turn(next: ColorSchemeName | undefined) {
      scheme = next;
      act(() => reportScheme());
    },
    moveTo: (state: 'active' | 'background') => act(() => emitDeviceEvent('appState', state)),
  };
};

/**
 * The store holds just the one setting. What is returned is the live result, whose `current`
 * changes with each render.
 */
const optionFor = (darkMode?: DarkMode) => {
  const store = createStore(() => ({ APP_INFO_PERSISTED: { darkMode } }));
  return renderHook(useThemeOption, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  }).result;
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// An unknown system scheme counts as light, and a missing setting behaves like AUTO.
it.each<[DarkMode | undefined, ColorSchemeName | undefined, string]>([
  [DarkMode.AUTO, 'dark', 'dark'],
  [DarkMode.AUTO, undefined, 'light'],
  [DarkMode.DARK, 'light', 'dark'],
  [DarkMode.LIGHT, 'dark', 'light'],
  [undefined, 'dark', 'dark'],
])('shows, for the setting %s and the system in %s, the %s theme', (setting, scheme, expected) => {
  system().turn(scheme);
  expect(optionFor(setting).current).toBe(expected);
});

it('follows the system, but not what it reports while the app comes and goes', () => {
  const device = system();
  const option = optionFor(DarkMode.AUTO);
  device.turn('dark');
  expect(option.current).toBe('dark');

  // A change reported in the background must not show yet.
  device.moveTo('background');
  device.turn('light');
  expect(option.current).toBe('dark');

  device.moveTo('active');
  // The held change arrives 300 ms after the return: not at 299, but with the one that follows.
  act(() => void vi.advanceTimersByTime(299));
  expect(option.current).toBe('dark');
  act(() => void vi.advanceTimersByTime(1));
  expect(option.current).toBe('light');
});

it('hands the theme down, and the light one where nobody does', () => {
  expect(renderHook(useTheme).result.current).toBe(THEMES.light);
  const { result, rerender } = renderHook(useThemeAndThemeOptionIsDark, {
    wrapper: ({ children }) => <ThemeProvider theme={THEMES.dark}>{children}</ThemeProvider>,
  });
  const first = result.current;
  rerender();
  expect(first).toEqual({ theme: THEMES.dark, isDark: true });
  // The very same object after a second render, so that it can serve as a dependency without
  // causing new work.
  expect(result.current).toBe(first);
});
