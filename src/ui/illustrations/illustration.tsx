import { type ComponentType, useId } from 'react';
import { Defs, LinearGradient, Path, Stop, Svg, type SvgProps } from '@/ui/svg';
import type { Theme } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

interface Gradient {
  id: string;
  /** The gradient's line, in canvas units. */
  from: [x: number, y: number];
  to: [x: number, y: number];
  colors: 'primaryGradient' | 'secondaryGradient' | 'impactGradient';
  /** From the first colour to the last one when absent. */
  offsets?: number[];
}

interface Part {
  path: string;
  gradient: Gradient;
}

export interface Illustration {
  canvas: string;
  /** The caller may replace the canvas. */
  takesCanvas?: boolean;
  strokeWidth: number;
  lines: Part;
  body?: Part;
}

interface PictureProps extends SvgProps {
  picture: Illustration;
  /** The paint of a part. */
  paint: (part: Part) => string | undefined;
}

const Picture = ({ picture, paint, children, strokeWidth, viewBox, ...rest }: PictureProps) => {
  const { canvas, takesCanvas, lines, body } = picture;
  return (
    <Svg fill="transparent" {...rest} viewBox={(takesCanvas && viewBox) || canvas}>
      {children}
      {body && <Path d={body.path} fill={paint(body)} fillRule="evenodd" />}
      <Path
        d={lines.path}
        stroke={paint(lines)}
        strokeWidth={Number(strokeWidth) || picture.strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
};

const drawGradient = ({ id, from, to, colors, offsets = [0, 1] }: Gradient, theme: Theme, suffix: string) => (
  <LinearGradient
    key={id}
    id={id + suffix}
    x1={from[0]}
    y1={from[1]}
    x2={to[0]}
    y2={to[1]}
    gradientUnits="userSpaceOnUse"
  >
    {offsets.map((offset, index) => (
      <Stop key={offset} offset={offset} stopColor={theme.colors[colors][index]} />
    ))}
  </LinearGradient>
);

/** The plain form, which draws in the given colour, and the one in a gradient of the theme. */
export const illustration = (
  picture: Illustration,
): [plain: ComponentType<SvgProps>, gradient: ComponentType<SvgProps>] => [
  ({ color, ...rest }) => <Picture {...rest} picture={picture} paint={() => String(color)} />,
  ({ color, ...rest }) => {
    const theme = useTheme();
    // Browsers paint with the first gradient of an id, even one that is hidden: each drawing has its own.
    const suffix = useId();
    return (
      <Picture {...rest} picture={picture} paint={({ gradient }) => `url(#${gradient.id}${suffix})`}>
        <Defs>
          {picture.body && drawGradient(picture.body.gradient, theme, suffix)}
          {drawGradient(picture.lines.gradient, theme, suffix)}
        </Defs>
      </Picture>
    );
  },
];
