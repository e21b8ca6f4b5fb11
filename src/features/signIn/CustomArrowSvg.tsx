/*
 * Draws an arrow to the right, stroked with the theme's primary gradient and darker while pressed.
 */
import { useId } from 'react';
import { darken } from '@/ui/colors';
import { Defs, LinearGradient, Path, Stop, Svg } from '@/ui/svg';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * Equal to the side of the view box, so a unit in LINES is a unit of layout.
 */
export const ARROW_SIZE = 69;
const PRESSED_DARKENING = 20;
const LINES = 'M32.1488 2L66 35.5156M66 35.5156L32.1488 67M66 35.5156H2';

export const CustomArrowSvg = ({ pressed }: { pressed: boolean }) => {
  // On a web page ids are shared by the whole document, so two arrows with one id could take each
  // other's gradient.
  const id = useId();
  const [start, end] = useTheme().colors.primaryGradient.map((color) =>
    pressed ? darken(color, PRESSED_DARKENING) : color,
  );
  return (
    <Svg width={ARROW_SIZE} height={ARROW_SIZE} viewBox="0 0 69 69" fill="none">
      <Defs>
        <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1="0" y1="34.5" x2="69" y2="34.5">
          <Stop offset="0" stopColor={start} />
          <Stop offset="1" stopColor={end} />
        </LinearGradient>
      </Defs>
      <Path d={LINES} stroke={`url(#${id})`} strokeWidth={5} strokeLinecap="round" />
    </Svg>
  );
};
