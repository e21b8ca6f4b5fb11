/*
 * Renders one set of path data as an SVG. The shapes are gathered once, in painting order, then
 * placed bare or, when the drawing has gaps, inside a group whose mask is white with black strokes
 * where nothing may show.
 */
import { useId } from 'react';
import { G, Mask, Path, Rect, Svg, type SvgProps } from '@/ui/svg';
import type { Drawing } from './paths/drawing';

export interface DrawingProps extends SvgProps {
  /** Rounds the corners of a box; half its edge or more makes it a circle. */
  rx?: number;
}

interface PathDrawingProps extends DrawingProps {
  drawing: Drawing;
}

const CANVAS = '0 0 24 24';
const LINE_WIDTH = 2;
const THIN_LINE = 0.75;

export const PathDrawing = ({ drawing, color, fill, strokeWidth, rx, ...rest }: PathDrawingProps) => {
  // A url(#id) reference is looked up in the whole page, so two masked icons with the same id
  // would both use the first mask.
  const maskId = useId();
  const { lines, thinLines, body, dots, gaps, box } = drawing;
  // A width of zero or one that is not a number falls through to the drawing's own, then to 2.
  // Thin lines scale with the result: 2 gives 1.5.
  const lineWidth = Number(strokeWidth) || drawing.strokeWidth || LINE_WIDTH;
  const shapes = (
    <>
      {box && (
        <Rect
          x={box.from}
          y={box.from}
          width={box.edge}
          height={box.edge}
          rx={rx ?? box.radius}
          fill={box.isFilled ? color : 'none'}
        />
      )}
      {body && <Path d={body} fill={color} fillRule="evenodd" />}
      {lines && <Path d={lines} fill={drawing.takesFill ? fill : undefined} />}
      {thinLines && <Path d={thinLines} strokeWidth={lineWidth * THIN_LINE} />}
      {dots && <Path d={dots} fill={color} stroke="none" />}
    </>
  );
  // Attributes after the spread win: a caller can replace the viewBox, but not the fill or the
  // line caps.
  return (
    <Svg
      viewBox={drawing.canvas ?? CANVAS}
      {...rest}
      fill="none"
      stroke={color}
      strokeWidth={lineWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {gaps ? (
        <>
          <Mask id={maskId} maskUnits="userSpaceOnUse" x="0" y="0" width="24" height="24">
            <Rect width="24" height="24" fill="white" stroke="none" />
            <Path d={gaps} stroke="black" />
          </Mask>
          <G mask={`url(#${maskId})`}>{shapes}</G>
        </>
      ) : (
        shapes
      )}
    </Svg>
  );
};
