/*
 * Describes the app's larger pictures as data and turns each into two components through
 * illustration(): one in a flat colour, one in a gradient of the theme. The records pair path data
 * with the line along which its gradient runs, in the units of that picture's canvas.
 */
import { type Illustration, illustration } from './illustration';
import * as paths from './paths';

/**
 * Body and pips have separate gradients with different ids, since both definitions end up in the
 * same SVG. The body is painted first, so the pips lie on top.
 */
const dice: Illustration = {
  canvas: '0 0 32 37',
  strokeWidth: 2,
  body: {
    path: paths.DICE_BODY,
    gradient: { id: 'puzzle_gradient_1', from: [1, 18.993], to: [31, 18.993], colors: 'secondaryGradient' },
  },
  lines: {
    path: paths.DICE_PIPS,
    gradient: {
      id: 'puzzle_gradient_2',
      from: [3.51367, 18.5852],
      to: [28.4865, 18.5852],
      colors: 'secondaryGradient',
    },
  },
};

/**
 * Offsets pick the theme's colours by index, so these three stops need three colours. The
 * gradient's line is longer than the canvas is wide: the right edge, x = 22, is at about 0.55,
 * between the second and third stops.
 */
const gift: Illustration = {
  canvas: '0 0 22 21',
  strokeWidth: 2,
  lines: {
    path: paths.GIFT,
    gradient: {
      id: 'gift_gradient',
      from: [1, 41.2122],
      to: [39.1466, 41.2787],
      colors: 'impactGradient',
      offsets: [0, 0.35, 0.7],
    },
  },
};

/**
 * Disc and grid are joined into one path and so share a stroke and a gradient. A caller's viewBox
 * is used here; pictures without takesCanvas ignore it.
 */
const globe: Illustration = {
  canvas: '0 0 22 22',
  takesCanvas: true,
  strokeWidth: 2,
  lines: {
    path: paths.GLOBE_DISC + paths.GLOBE_LINES,
    gradient: { id: 'globe_gradient', from: [1, 11], to: [21, 11], colors: 'primaryGradient' },
  },
};

/** The daily programme. */
const vlm: Illustration = {
  canvas: '0 0 46 45',
  strokeWidth: 2,
  lines: {
    path: paths.VLM,
    gradient: { id: 'vlm_gradient', from: [1, 22.1868], to: [44.2478, 22.1868], colors: 'secondaryGradient' },
  },
};

const puzzle: Illustration = {
  canvas: '0 0 34 37',
  strokeWidth: 2,
  lines: {
    path: paths.PUZZLE,
    gradient: {
      id: 'puzzle_gradient',
      from: [1, 18.8447],
      to: [33.0001, 18.8447],
      colors: 'secondaryGradient',
    },
  },
};

/**
 * The heavier line of 2.5 suits the larger canvas and applies unless the caller passes a width
 * other than zero.
 */
const shield: Illustration = {
  canvas: '0 0 42 48',
  strokeWidth: 2.5,
  lines: {
    path: paths.SHIELD,
    gradient: {
      id: 'shield_gradient',
      from: [1, 22.2122],
      to: [39.1466, 22.2787],
      colors: 'secondaryGradient',
    },
  },
};

/**
 * The pair is taken apart by position: the plain component comes first, the gradient one second.
 */
export const [Dice, DiceWithSecondaryGradient] = illustration(dice);
export const [GiftView, GiftWithImpactGradient] = illustration(gift);
export const [Globe, GlobeWithPrimaryGradient] = illustration(globe);
export const [Vlm, VlmWithSecondaryGradient] = illustration(vlm);
export const [Puzzle, PuzzleWithSecondaryGradient] = illustration(puzzle);
export const [Shield, ShieldWithImpactGradient] = illustration(shield);
