/*
 * Draws the thank-you picture centred across a 206 by 114 canvas (10 + 186 + 10 = 206); props are
 * spread last, so callers can override the size.
 */
import Svg, { Image, type SvgProps } from 'react-native-svg';
import { SOURCE_IMAGE_THANK_YOU } from '@/ui/background/sources';

export const ThankYouIllustration = (props: SvgProps) => (
  <Svg width={206} height={114} viewBox="0 0 206 114" fill="transparent" {...props}>
    <Image
      href={SOURCE_IMAGE_THANK_YOU}
      x={10}
      y={6.061}
      width={186}
      height={93}
      preserveAspectRatio="xMidYMid slice"
    />
  </Svg>
);
