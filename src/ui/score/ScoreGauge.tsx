/*
 * Draws a half ring and a number that run together. Both follow one percentage from useCountUp: it
 * places the end of the coloured arc and, turned back into a score, feeds ScoreNumber. The arc has
 * the colour of the final score from the start, while the number takes that of the value it shows
 * at the moment.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useCountUp } from '@/ui/motion/useCountUp';
import { Circle, Path, Svg } from '@/ui/svg';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { ScoreNumber } from './ScoreNumber';
import { getColor } from './scoreColor';

interface Props {
  score: number;
  maxScore: number;
  /** The outer diameter. */
  size: number;
  /** Of the ring. */
  width: number;
  duration: number;
}

const slowlyAtFirst = (part: number) => part ** 2;

/** A half ring that fills from the left, with the running score inside. */
export const ScoreGauge = ({ score, maxScore, size, width, duration }: Props) => {
  const theme = useTheme();
  const percent = useCountUp((score / maxScore) * 100, { duration, easing: slowlyAtFirst });

  const centre = size / 2;
  // The stroke spreads half its width to either side, so this keeps the outer edge within size: 26
  // and 6.2 give 9.9, and 9.9 + 3.1 = 13, half of 26.
  const radius = (size - width) / 2;
  // Pi is the left end and 0 the right. The clamp keeps a score outside its range from taking the
  // arc beyond the half ring.
  const angle = Math.PI * (1 - Math.min(Math.max(percent / 100, 0), 1));
  // The sine is subtracted because y grows downwards in SVG. At 80 percent the angle is 36
  // degrees, which for size 26 and width 6.2 ends near (21.0, 7.2).
  const [endX, endY] = [centre + radius * Math.cos(angle), centre - radius * Math.sin(angle)];
  // The large-arc flag can stay 0, as the arc is at most half a circle; the sweep flag of 1 takes
  // it over the top.
  const arcTo = (x: number, y: number) => `M${centre - radius} ${centre}A${radius} ${radius} 0 0 1 ${x} ${y}`;
  const ring = { fill: 'none', strokeWidth: width, strokeLinecap: 'round' } as const;

  return (
    <View style={{ width: size, height: (size * 2) / 3 }}>
      <Svg width={size} height={size} style={styles.ring} aria-hidden>
        <Path {...ring} d={arcTo(centre + radius, centre)} stroke={theme.colors.blue} />
        <Path {...ring} d={arcTo(endX, endY)} stroke={getColor(theme, score, maxScore)} />
        <Circle cx={endX} cy={endY} r={width / 2} fill={theme.colors.white} />
      </Svg>
      <View style={[styles.number, { width: size, height: size }]}>
        <View style={[styles.plate, { backgroundColor: theme.colors.primaryBackground }]}>
          <ScoreNumber value={(percent / 100) * maxScore} maxScore={maxScore} />
        </View>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  ring: { position: 'absolute' },
  // A small ring is narrower than its number, which would vanish in a ring of its own colour.
  plate: { borderRadius: BORDER_RADIUS_SMALL },
  number: { alignItems: 'center', justifyContent: 'center', paddingBottom: spacingScale[1] },
});
