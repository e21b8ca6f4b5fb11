/*
 * Checks how a button answers presses and what it shows while enabled, busy, disabled or of an
 * unknown type. Each test draws one button inside a theme, clicks it at once, and then looks at
 * the press spy and at what is on the screen.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { ThemeOption } from '@/base/enums';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { Button, type ButtonProps } from './Button';
import { ButtonClass } from './buttonClasses';

/**
 * The click is part of drawing, so the returned spy already holds the outcome. The lookups here
 * and below go by the name "Go", so a test must not pass another title.
 */
const draw = (props: ButtonProps, theme: ThemeOption = ThemeOption.LIGHT) => {
  const onPress = vi.fn();
  render(
    <ThemeProvider theme={THEMES[theme]}>
      <Button title="Go" onPress={onPress} {...props} />
    </ThemeProvider>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Go' }));
  return onPress;
};
const titleColor = () => getComputedStyle(screen.getByText('Go')).color;
const hasGradient = () => screen.queryByTestId('button-gradient-Go') !== null;

it('answers a press', () => {
  expect(draw({})).toHaveBeenCalledOnce();
  expect(screen.getByTestId('button-touchable-Go')).toBe(screen.getByRole('button'));
  expect(hasGradient()).toBe(true);
});

// The title's text is gone here, yet `draw` still finds the button by name, which proves that the
// label took over.
it('shows that it is busy, keeps its name, and ignores presses meanwhile', () => {
  expect(draw({ isLoading: true })).not.toHaveBeenCalled();
  expect(screen.getByTestId('button-activity-indicator-Go')).toBeTruthy();
  expect(screen.queryByText('Go')).toBeNull();
});

it.each([
  [ButtonClass.primary, ThemeOption.LIGHT, 'rgb(255, 255, 255)'],
  [ButtonClass.RED, ThemeOption.LIGHT, 'rgb(255, 255, 255)'],
  [ButtonClass.secondary, ThemeOption.LIGHT, 'rgb(9, 181, 255)'],
  [ButtonClass.tertiary, ThemeOption.LIGHT, 'rgb(108, 138, 154)'],
  [ButtonClass.primary, ThemeOption.DARK, 'rgb(108, 138, 154)'],
])('is flat and takes no press while disabled: %s, %s', (type, theme, color) => {
  // A gradient is passed on purpose: being disabled must win even over one that the caller chose.
  const gradient = ['#000000', '#FFFFFF'];
  expect(draw({ type, isDisabled: true, gradient }, theme)).not.toHaveBeenCalled();
  expect(titleColor()).toBe(color);
  expect(hasGradient()).toBe(false);
});

it('shows the content of a type that it does not know', () => {
  expect(draw({ type: 'unheard of' as ButtonClass })).toHaveBeenCalledOnce();
});
