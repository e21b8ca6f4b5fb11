/*
 * Draws a grey indicator bar and three gradient rings. The rings share one component and one
 * square canvas, so their centres coincide when they are laid over each other; they differ in
 * radius and angle alone.
 */
import { useId } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Defs, Ellipse, LinearGradient, Rect, Stop, Svg } from '@/ui/svg';
import { useTheme } from '@/ui/theme/useTheme';

interface PictureProps {
  style?: StyleProp<ViewStyle>;
}

/**
 * The corner radius of 2 is half the height of 4, which makes the ends round.
 */
export const ImageIndicatorLine = ({ style }: PictureProps) => (
  <View style={style}>
    <Svg width="100%" height={4}>
      <Rect width="100%" height={4} rx={2} fill={useTheme().colors.gray} />
    </Svg>
  </View>
);

/**
 * Must hold the largest ring: radius 144 plus half the stroke is 145.5, within the 150 from centre
 * to edge.
 */
const OVALS_SIZE = 300;

/** A thin ring, a little longer than wide, so that its turning can be seen. */
const Oval = ({ radius, angle, style }: PictureProps & { radius: number; angle: number }) => {
  const { blue, green } = useTheme().colors;
  // The stroke finds its gradient by id, so rings on one screen need different ids.
  const id = useId();
  const centre = OVALS_SIZE / 2;
  return (
    <View style={style}>
      <Svg width={OVALS_SIZE} height={OVALS_SIZE}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={blue} />
            <Stop offset="1" stopColor={green} />
          </LinearGradient>
        </Defs>
        <Ellipse
          cx={centre}
          cy={centre}
          rx={radius}
          ry={radius - 8}
          transform={`rotate(${angle} ${centre} ${centre})`}
          fill="none"
          stroke={`url(#${id})`}
          strokeWidth={3}
        />
      </Svg>
    </View>
  );
};

/**
 * Radii grow by 14 and angles by 60 degrees from ring to ring. The gradient turns with its
 * ellipse.
 */
export const ImageOvalInside = (props: PictureProps) => <Oval {...props} radius={116} angle={0} />;
export const ImageOvalMiddle = (props: PictureProps) => <Oval {...props} radius={130} angle={60} />;
export const ImageOvalOutside = (props: PictureProps) => <Oval {...props} radius={144} angle={120} />;
