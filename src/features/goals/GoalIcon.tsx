/*
 * Draws the goal picture from stroked paths. The caller's props are spread last, so they override
 * the default size of 45.
 */
import { G, Path, Svg, type SvgProps } from '@/ui/svg';

/**
 * A plus sign centred on the point: `sparkle(44, 92, 13)` gives `M31 92h26M44 79v26`. Each starts
 * with an absolute move, so several can be joined into one path.
 */
const sparkle = (x: number, y: number, arm: number) =>
  `M${x - arm} ${y}h${2 * arm}M${x} ${y - arm}v${2 * arm}`;

/** Two peaks, with a flag on the higher one. */
export const GoalIcon = (props: SvgProps) => (
  <Svg aria-hidden width={45} height={45} viewBox="0 0 284.845 241.024" {...props}>
    <G stroke="#505050" strokeWidth={5.35112} strokeLinecap="round" strokeLinejoin="round" fill="#FFFFFF">
      <Path d="M130 236L207 118L280 236Z" />
      <Path d="M184 153L197 166L208 152L219 166L229 154" fill="none" />
      <Path d="M5 236L112 72L219 236Z" />
      <Path d="M78 124L95 142L112 122L129 142L146 124" fill="none" />
      <Path d="M112 72V8H166L152 25L166 42H112" />
      <Path
        d={sparkle(44, 92, 13) + sparkle(212, 62, 16) + sparkle(255, 112, 10)}
        stroke="#3385EE"
        fill="none"
      />
    </G>
  </Svg>
);
