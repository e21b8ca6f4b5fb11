/*
 * Renders icons into a test DOM and checks the resulting SVG and press area: pictures, sizes,
 * colours, line attributes, gradients and what screen readers get. Each test draws through one
 * helper, which wraps the icon in a theme and hands back its svg element. Several drawings in a
 * single test stay in the document side by side, so lookups through `screen` see them all, while
 * the helper looks only into its own container.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { ThemeOption } from '@/base/enums';
import { THEMES } from '@/ui/theme/themes';
import { ThemeProvider } from '@/ui/theme/useTheme';
import { Icon, type IconProps, IconType } from './Icon';

const draw = (props: IconProps, theme = THEMES[ThemeOption.LIGHT]) => {
  const { container } = render(
    <ThemeProvider theme={theme}>
      <Icon {...props} />
    </ThemeProvider>,
  );
  // The cast hides a null: an icon that draws nothing has no svg, and a test below counts on
  // getting null here.
  return container.querySelector('svg') as SVGElement;
};
const edges = (element: Element) => [element.getAttribute('width'), element.getAttribute('height')];

test('every type has a picture of its own', () => {
  // Generated ids differ at each rendering, so they are cut out; otherwise two equal gradient
  // pictures would pass as different. `innerHTML` also leaves out the attributes of the svg
  // element itself, so pictures that differ only there count as one: 115 types less 3 repeats make
  // 112.
  const pictures = Object.values(IconType).map((type) =>
    draw({ type, color: 'red' }).innerHTML.replace(/_r_\w+_/g, ''),
  );
  expect(pictures).toHaveLength(115);
  // The wing is the same in its four weights, which are those of its lines.
  expect(new Set(pictures).size).toBe(112);
});

test('a name that is no type draws nothing, yet its press area still works', () => {
  const onPress = vi.fn();
  expect(draw({ type: 'HEART' as IconType })).toBeNull();
  // Every plain object inherits `constructor`, so a lookup in one would find a function and try to
  // draw it.
  expect(draw({ type: 'constructor' as IconType, onPress, testID: 'area' })).toBeNull();
  fireEvent.click(screen.getByTestId('area'));
  expect(onPress).toHaveBeenCalledOnce();
});

// An `iconSize` of 0 counts as not given, so MEDIUM's 18 applies, and a passed `width` never
// reaches the drawing. In the last row the style's 50 beats TINY's 12.
test.each<[IconProps, drawing: string, area: string]>([
  [{}, '18', '36px'],
  [{ iconSize: 16 }, '16', '36px'],
  [{ iconSize: 0, width: 99 }, '18', '36px'],
  [{ size: 'LARGE' }, '64', '80px'],
  [{ size: 'TINY', touchableSize: 30 }, '6', '30px'],
  [{ size: 'TINY', style: { width: 50, height: 50 } }, '6', '50px'],
])('%o is drawn at %s in a press area of %s', (props, drawing, area) => {
  const svg = draw({ type: 'CLOSE', testID: 'area', onPress: () => {}, ...props });
  expect(edges(svg)).toEqual([drawing, drawing]);
  const { width, height } = getComputedStyle(screen.getByTestId('area'));
  expect([width, height]).toEqual([area, area]);
});

test('without a colour it takes the one of the theme', () => {
  const { black, white } = THEMES[ThemeOption.LIGHT].colors;
  // An empty string counts as no colour, just like undefined.
  expect(draw({ type: 'CHECK', color: '' }).getAttribute('stroke')).toBe(black);
  expect(draw({ type: 'CHECK' }, THEMES[ThemeOption.DARK]).getAttribute('stroke')).toBe(white);
  expect(draw({ type: 'CHECK', color: 'red' }).getAttribute('stroke')).toBe('red');
});

test('drawings honour what callers say of lines, fill, corners and canvas', () => {
  expect(draw({ type: 'CHECK', strokeWidth: 4.5 }).getAttribute('stroke-width')).toBe('4.5');
  expect(draw({ type: 'CIRCLE', fill: 'red' }).querySelector('path')?.getAttribute('fill')).toBe('red');
  expect(draw({ type: 'CHECKBOX', rx: 18 }).querySelector('rect')?.getAttribute('rx')).toBe('18');
  expect(draw({ type: 'PLUS', viewBox: '-1 -1 24 24' }).getAttribute('viewBox')).toBe('-1 -1 24 24');
  expect(draw({ type: 'TRASH', fill: 'red' }).outerHTML).not.toContain('red');
});

test('gradient pictures ignore the colour, and each paints with a gradient of its own', () => {
  // Both drawings are in the document together, where a shared gradient id would be ambiguous. The
  // `strokeWidth` of 0 is there to show that these pictures keep their own 2.5, though they do
  // accept a fill.
  const paints = ['red', undefined].map((color) => {
    const svg = draw({ type: 'SHIELD_WITH_SECONDARY_GRADIENT', color, fill: 'white', strokeWidth: 0 });
    expect(svg.outerHTML).not.toContain('red');
    expect(svg.getAttribute('fill')).toBe('white');
    const path = svg.querySelector('path');
    expect(path?.getAttribute('stroke-width')).toBe('2.5');
    const paint = path?.getAttribute('stroke') ?? '';
    expect(paint).toBe(`url(#${svg.querySelector('linearGradient')?.id})`);
    return paint;
  });
  expect(paints[0]).not.toBe(paints[1]);
});

test('screen readers hear the name of an icon that can be pressed, and no decoration', () => {
  draw({ type: 'CLOSE', onPress: () => {} });
  // STARS has no spoken name of its own, so the label has to come from the caller.
  draw({ type: 'STARS', onPress: () => {}, 'aria-label': 'Ask' });
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual([
    'Close',
    'Ask',
  ]);
  // Without `onPress` there is no press area, and the test id lands on the svg itself.
  expect(draw({ type: 'CLOSE', testID: 'bare' }).getAttribute('aria-hidden')).toBe('true');
  expect(screen.getByTestId('bare').tagName).toBe('svg');
});
