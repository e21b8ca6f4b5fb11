/*
 * Turns a score into a needle position and draws the dial for it. getImageForScore has to come
 * first: its result, if there is one, is the percent for ScoreDial, which checks no range itself.
 */
import { useId } from 'react';
import { Defs, LinearGradient, Path, Stop, Svg } from '@/ui/svg';

const STEP = 5;

/** The dial moves in steps of five percent: where its needle stands, or nothing off the dial. */
export const getImageForScore = (score: number, maxScore: number): number | undefined => {
  // Rounds down: 7.3 of 10 is 73 percent, 73 / 5 = 14.6, and 14 * 5 = 70.
  const percent = Math.floor((score * (100 / maxScore)) / STEP) * STEP;
  return percent >= 0 && percent <= 100 ? percent : undefined;
};

/**
 * Runs from right to left, as the gradient's x1 lies right of its x2, so the last colour marks the
 * low scores.
 */
const rainbow: [offset: number, color: string][] = [
  [0, '#09B5FF'],
  [0.14, '#18E4BF'],
  [0.31, '#8EF279'],
  [0.5, '#ECD919'],
  [0.69, '#FFB62A'],
  [0.86, '#FF832A'],
  [1, '#F40D44'],
];

const BAND = 'M4.903 10.895A8 8 0 0 1 20.777 10.895';
/** Straight up, which is half the score. */
const NEEDLE = 'M10.9 12.9L12.9 0.9L14.9 12.9A2 2 0 0 1 10.9 12.9z';
/**
 * Spreads 0 to 100 percent over -80 to 80 degrees; 70 percent gives 20 * 1.6 = 32.
 */
const DEGREES_PER_PERCENT = 1.6;

export const ScoreDial = ({ percent, size }: { percent: number; size: number }) => {
  // Gradient ids count for the whole page, so two dials need different ones.
  const id = useId();
  return (
    <Svg viewBox="0 0 26 18" width={size} height={size} aria-hidden>
      <Defs>
        <LinearGradient id={id} x1="21.22" y1="7.291" x2="4.851" y2="7.291" gradientUnits="userSpaceOnUse">
          {rainbow.map(([offset, color]) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      <Path d={BAND} fill="none" stroke={`url(#${id})`} strokeWidth={4} strokeLinecap="round" />
      <Path
        d={NEEDLE}
        fill="#FFFFFF"
        transform={`rotate(${(percent - 50) * DEGREES_PER_PERCENT} 12.9 12.9)`}
      />
    </Svg>
  );
};
