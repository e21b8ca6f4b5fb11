/*
 * Pins the colour helpers to exact results, including the letter case of hex digits, the limits 0
 * and 255, and input that is no hex colour. The last test fixes the direction in which a hue
 * travels and the rounding down of channels.
 */
import { colorWithAlpha, darken, hexToRgb, interpolateHsv, lighten, lightenDarken, rgbToHex } from './colors';

it.each([
  [darken('#09B5FF'), '#00abf5'],
  [lighten('#C4CBCF', 60), '#ffffff'],
  [darken('#C4CBCF', 30), '#a6adb1'],
  [darken('#0A0A0A', 20), '#000000'],
  [lightenDarken('09B5FF', 0), '09b5ff'],
  [lighten('transparent'), 'transparent'],
  [lighten(null), ''],
  [colorWithAlpha('#FFFFFF', 0), '#FFFFFF00'],
  [colorWithAlpha('#FFFFFF', 0.18), '#FFFFFF2e'],
  [colorWithAlpha('#FFFFFF', 0.5), '#FFFFFF80'],
  [rgbToHex({ r: 9, g: 181, b: 255 }), '#09b5ff'],
])('changes colours: %s', (color, expected) => {
  expect(color).toBe(expected);
});

it('reads only six digits', () => {
  expect(hexToRgb('09b5ff')).toEqual({ r: 9, g: 181, b: 255 });
  expect(hexToRgb('#FFF')).toBeNull();
  expect(hexToRgb('#1C1C1CCC')).toBeNull();
});

it('interpolates through the colour circle', () => {
  const blue = { r: 9, g: 181, b: 255 };
  const [white, black] = [
    { r: 255, g: 255, b: 255 },
    { r: 0, g: 0, b: 0 },
  ];
  // Even between equal colours red drops from 9 to 8, because the way through HSV loses a tiny
  // fraction and the result is rounded down.
  expect(interpolateHsv(blue, blue, 0.3)).toEqual({ r: 8, g: 181, b: 255 });
  expect(interpolateHsv({ r: 24, g: 228, b: 191 }, { r: 244, g: 13, b: 68 }, 0.5)).toEqual({
    r: 81,
    g: 18,
    b: 236,
  });
  // Greys have no saturation, so only the value moves: 127.5 is cut to 127.
  expect(interpolateHsv(white, black, 0.5)).toEqual({ r: 127, g: 127, b: 127 });
});
