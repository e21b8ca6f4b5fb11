/**
 * Changes and blends colours given as hex text or as channels from 0 to 255. Lightening and
 * darkening share one function that shifts the channels of a packed number, while blending turns
 * both colours into hue, saturation and value, interpolates these and turns the result back.
 * Everything here is pure. Unreadable text gives null from `hexToRgb`, whereas `lightenDarken`
 * checks only for empty input and "transparent".
 */
export const DEFAULT_LIGHTEN_AMOUNT = 10;
export const DEFAULT_DARKEN_AMOUNT = 10;

interface Rgb {
  r: number;
  g: number;
  b: number;
}

/** A text, or anything whose text form is a colour. */
type ColorValue = string | { toString(): string };

const clamp = (channel: number) => Math.min(255, Math.max(0, channel));

const toHex = (value: number, digits: number) => value.toString(16).padStart(digits, '0');

/** Adds the amount to every channel; a negative amount darkens. */
export const lightenDarken = (color: ColorValue | null | undefined, amount: number): string => {
  if (!color) return '';
  const text = String(color);
  if (text === 'transparent') return text;
  // The hash is kept only if it was there, so the result has the form of the input.
  const hash = text.startsWith('#') ? '#' : '';
  const value = Number.parseInt(text.slice(hash.length), 16);
  // Each channel is held within 0 to 255 on its own, or it would spill into its neighbour when
  // packed again. C4 darkened by 30 is 196 - 30 = 166, that is a6.
  const r = clamp((value >> 16) + amount);
  const g = clamp(((value >> 8) & 0xff) + amount);
  const b = clamp((value & 0xff) + amount);
  return hash + toHex((r << 16) | (g << 8) | b, 6);
};

export const lighten = (color: ColorValue | null | undefined, amount = DEFAULT_LIGHTEN_AMOUNT) =>
  lightenDarken(color, amount);

export const darken = (color: ColorValue | null | undefined, amount = DEFAULT_DARKEN_AMOUNT) =>
  lightenDarken(color, -amount);

export const hexToRgb = (text: string): Rgb | null => {
  if (!/^#?[\da-f]{6}$/i.test(text)) return null;
  const value = Number.parseInt(text.slice(-6), 16);
  return { r: value >> 16, g: (value >> 8) & 0xff, b: value & 0xff };
};

export const rgbToHex = ({ r, g, b }: Rgb): string => `#${toHex(r, 2)}${toHex(g, 2)}${toHex(b, 2)}`;

/**
 * Appends the alpha as two digits, so the colour must not carry one yet and alpha must lie from 0
 * to 1: 0.18 * 255 = 45.9 becomes 46, or 2e.
 */
export const colorWithAlpha = (color: ColorValue, alpha: number): string =>
  `${color}${toHex(Math.round(alpha * 255), 2)}`;

/** Hue, saturation and value, each from 0 to 1. */
type Hsv = [hue: number, saturation: number, value: number];

const rgbToHsv = ({ r, g, b }: Rgb): Hsv => {
  const [red, green, blue] = [r / 255, g / 255, b / 255];
  const value = Math.max(red, green, blue);
  const chroma = value - Math.min(red, green, blue);
  // A grey has no hue, and black would divide by zero below.
  if (chroma === 0) return [0, 0, value];
  let sixths: number;
  // Between purple and red the quotient is negative, and 6 brings it into the circle: (244, 13,
  // 68) gives -0.24 + 6 = 5.76 sixths, a hue of 0.96.
  if (value === red) sixths = (green - blue) / chroma + (green < blue ? 6 : 0);
  else if (value === green) sixths = (blue - red) / chroma + 2;
  else sixths = (red - green) / chroma + 4;
  return [sixths / 6, chroma / value, value];
};

/**
 * The sector tells which channel leads and which is lowest; `f` is the position within it. `p` is
 * the lowest channel, `q` falls and `t` rises along the sector.
 */
const hsvToRgb = ([hue, saturation, v]: Hsv): Rgb => {
  const sector = Math.floor(hue * 6);
  const f = hue * 6 - sector;
  const p = v * (1 - saturation);
  const q = v * (1 - f * saturation);
  const t = v * (1 - (1 - f) * saturation);
  const sectors = [
    [v, t, p],
    [q, v, p],
    [p, v, t],
    [p, q, v],
    [t, p, v],
    [v, p, q],
  ] as const;
  // A hue of exactly 1 wraps to the first sector. A negative one, possible with a custom
  // `interpolate`, finds no entry and takes the first as well.
  const [r, g, b] = sectors[sector % 6] ?? sectors[0];
  return { r: Math.floor(r * 255), g: Math.floor(g * 255), b: Math.floor(b * 255) };
};

const linear = (start: number, end: number, fraction: number) => start * (1 - fraction) + end * fraction;

/** The hue runs as a plain number, not by the shorter way round: green to red passes blue and purple. */
export const interpolateHsv = (from: Rgb, to: Rgb, fraction: number, interpolate = linear): Rgb => {
  const [start, end] = [rgbToHsv(from), rgbToHsv(to)];
  return hsvToRgb([
    interpolate(start[0], end[0], fraction),
    interpolate(start[1], end[1], fraction),
    interpolate(start[2], end[2], fraction),
  ]);
};
