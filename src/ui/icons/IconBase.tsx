import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import {
  Dice,
  DiceWithSecondaryGradient,
  GiftView,
  GiftWithImpactGradient,
  Globe,
  GlobeWithPrimaryGradient,
  Puzzle,
  PuzzleWithSecondaryGradient,
  Shield,
  ShieldWithImpactGradient,
  Vlm,
  VlmWithSecondaryGradient,
} from '@/ui/illustrations/illustrations';
import type { SvgProps } from '@/ui/svg';
import type { IconType } from './iconTypes';
import { type DrawingProps, PathDrawing } from './PathDrawing';
import { actionDrawings } from './paths/actions';
import type { Drawing } from './paths/drawing';
import { markDrawings } from './paths/marks';
import { navigationDrawings } from './paths/navigation';
import { outsideDrawings } from './paths/outside';
import { peopleDrawings } from './paths/people';
import { symbolDrawings } from './paths/symbol';
import { writingDrawings } from './paths/writing';

const illustrations = {
  DICE: Dice,
  DICE_WITH_SECONDARY_GRADIENT: DiceWithSecondaryGradient,
  GIFT: GiftView,
  GIFT_WITH_IMPACT_GRADIENT: GiftWithImpactGradient,
  GLOBE: Globe,
  GLOBE_WITH_PRIMARY_GRADIENT: GlobeWithPrimaryGradient,
  PUZZLE: Puzzle,
  PUZZLE_WITH_SECONDARY_GRADIENT: PuzzleWithSecondaryGradient,
  SHIELD: Shield,
  SHIELD_WITH_SECONDARY_GRADIENT: ShieldWithImpactGradient,
  VLM: Vlm,
  VLM_WITH_SECONDARY_GRADIENT: VlmWithSecondaryGradient,
} satisfies Partial<Record<IconType, ComponentType<SvgProps>>>;

const drawings: Record<Exclude<IconType, keyof typeof illustrations>, Drawing> = {
  ...actionDrawings,
  ...markDrawings,
  ...navigationDrawings,
  ...outsideDrawings,
  ...peopleDrawings,
  ...symbolDrawings,
  ...writingDrawings,
};

interface IconBaseProps extends DrawingProps {
  type: IconType;
  /** The edge of the drawing. */
  size: number;
}

// Maps, because some records keep icons by name, and a plain table also answers to names like "constructor".
const illustrationOf = new Map<string, ComponentType<SvgProps>>(Object.entries(illustrations));
const drawingOf = new Map<string, Drawing>(Object.entries(drawings));

// In browsers a long text beside it would squeeze the drawing, and every clip costs a long list time.
const styles = StyleSheet.create({ drawing: { flexShrink: 0, overflow: 'visible' } });

/** Knows which drawing belongs to which type; draws nothing for a type that there isn't. */
export const IconBase = ({ type, size, ...attributes }: IconBaseProps) => {
  const props = { style: styles.drawing, ...attributes, width: size, height: size };
  const Illustration = illustrationOf.get(type);
  if (Illustration) return <Illustration {...props} />;
  const drawing = drawingOf.get(type);
  return drawing ? <PathDrawing {...props} drawing={drawing} /> : null;
};
