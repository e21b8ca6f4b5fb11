import { Svg as PlatformSvg, type SvgProps } from 'react-native-svg';

export {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Mask,
  Path,
  Rect,
  Stop,
  type SvgProps,
} from 'react-native-svg';

/** The drawing kit knows a spoken name only by its older property. */
export const Svg = ({ 'aria-label': label, ...props }: SvgProps) => (
  <PlatformSvg
    {...props}
    {...(label && { accessible: true, accessibilityRole: 'image', accessibilityLabel: label })}
  />
);
