/*
 * Draws a score in the form that scoreType picks from a table: a bare number, a dial, a running
 * gauge, or a label with a pill. The score and its maximum reach the form unchanged, and the
 * colour comes from getColor, called here for the pill and by ScoreNumber and ScoreGauge for the
 * rest. Defaults for size, width and duration are filled in by the forms that use them, not by
 * ScoreComponent.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type NumberCode, withNames } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { formatFloat } from '@/base/text';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { getImageForScore, ScoreDial } from './ScoreDial';
import { ScoreGauge } from './ScoreGauge';
import { ScoreNumber } from './ScoreNumber';
import { getColor } from './scoreColor';

export { getColor };

export const ScoreType = withNames({ NUMBER_ONLY: 0, SVG: 1, ANIMATION: 2, LABEL_AND_PILL: 3 });
export type ScoreType = NumberCode<typeof ScoreType>;

export interface ScoreProps {
  /**
   * May lie outside 0 to maxScore, and the forms then differ: 12 of 10 is blue as a number or in
   * the pill, stops the gauge's ring at its right end, and draws no dial.
   */
  score: number;
  /** Above 0. */
  maxScore: number;
  scoreType?: ScoreType;
  /** Edge of the dial, or outer diameter of the gauge. */
  size?: number;
  /** Thickness of the gauge's ring. */
  width?: number;
  /** How long the gauge takes to fill, in milliseconds. */
  duration?: number;
  /** Before the pill. */
  label?: string;
  /** Of the label with its pill. */
  style?: StyleProp<ViewStyle>;
}

const LabelAndPill = ({ score, maxScore, label, style }: ScoreProps) => {
  const theme = useTheme();
  const { primaryText, white } = theme.colors;
  return (
    <View style={style}>
      <View style={styles.row}>
        <Text type={TextClass.p6} isBold style={[styles.capitals, { color: primaryText }]}>
          {`${label}: `}
        </Text>
        <View style={[styles.pill, { backgroundColor: getColor(theme, score, maxScore) }]}>
          <Text type={TextClass.p6} isBold style={[styles.capitals, { color: white }]}>
            {formatFloat(score, { minimumFractionDigits: 1, maximumFractionDigits: 1 })}
          </Text>
        </View>
      </View>
    </View>
  );
};

const NumberOnly = ({ score, maxScore }: ScoreProps) => (
  <View style={styles.numberOnly}>
    <ScoreNumber value={score} maxScore={maxScore} />
  </View>
);

const Dial = ({ score, maxScore, size = DEFAULT_SIZE }: ScoreProps) => {
  const percent = getImageForScore(score, maxScore);
  // The number goes as well when the needle has no place, as for a negative score.
  if (percent === undefined) return null;
  return (
    <View style={styles.dialRow}>
      <View style={styles.dial}>
        <ScoreDial percent={percent} size={size} />
      </View>
      <View style={styles.dialNumber}>
        <ScoreNumber value={score} maxScore={maxScore} />
      </View>
    </View>
  );
};

const Gauge = ({ score, maxScore, size = DEFAULT_SIZE, width = 6.2, duration = 1000 }: ScoreProps) => (
  <View style={styles.row}>
    <ScoreGauge score={score} maxScore={maxScore} size={size} width={width} duration={duration} />
  </View>
);

/**
 * May stand below the forms that use it, because their default values are read when a form is
 * drawn, not when it is declared.
 */
const DEFAULT_SIZE = 26;

const forms = {
  [ScoreType.NUMBER_ONLY]: NumberOnly,
  [ScoreType.SVG]: Dial,
  [ScoreType.ANIMATION]: Gauge,
  [ScoreType.LABEL_AND_PILL]: LabelAndPill,
};

/** A score against its maximum, in the colour of its band. */
export const ScoreComponent = ({ scoreType = ScoreType.ANIMATION, ...props }: ScoreProps) => {
  // A number that is missing from the table still gets the gauge.
  const Form = forms[scoreType] ?? Gauge;
  // Each form is a component of its own, so a change of scoreType mounts the new one afresh and
  // drops the state of the old one.
  return <Form {...props} />;
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  capitals: { textTransform: 'uppercase', letterSpacing: 0.5 },
  pill: {
    paddingVertical: spacingScale[0],
    paddingHorizontal: spacingScale[1] + spacingScale[0],
    borderRadius: BORDER_RADIUS_SMALL,
  },
  numberOnly: { marginBottom: spacingScale[2] },
  dialRow: { flexDirection: 'row', marginStart: -spacingScale[0], marginTop: spacingScale[0] + 1 },
  dial: { marginTop: 1.5 },
  dialNumber: { marginLeft: spacingScale[0], marginTop: spacingScale[1] + 1 },
});
