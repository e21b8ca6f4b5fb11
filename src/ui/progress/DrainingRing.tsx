import { useEffect, useState } from 'react';
import { Circle, Svg } from '@/ui/svg';

/** The ring goes from `from` percent to nothing in `duration` ms. Each new record starts it again. */
export interface Drain {
  from: number;
  duration: number;
}

interface Props {
  size: number;
  drain?: Drain;
  strokeWidth?: number;
  color: string;
  trackColor: string;
}

const SHORTEST_STEP = 30;

/** A ring that empties in real time. It is drawn again only when its end has moved by half a point. */
export const DrainingRing = ({ size, drain, strokeWidth = 3, color, trackColor }: Props) => {
  const radius = (size - strokeWidth) / 2;
  const round = 2 * Math.PI * radius;
  const [length, setLength] = useState(0);

  useEffect(() => {
    if (!drain) return;
    const start = performance.now();
    const full = (round * drain.from) / 100;
    const update = () => {
      const left = Math.max(0, 1 - (performance.now() - start) / drain.duration);
      setLength(full * left);
      if (left === 0) clearInterval(timer);
    };
    const timer = setInterval(update, Math.max(SHORTEST_STEP, drain.duration / (2 * full)));
    update();
    return () => clearInterval(timer);
  }, [drain, round]);

  const circle = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth };
  return (
    <Svg aria-hidden width={size} height={size} style={{ transform: [{ rotate: '-90deg' }] }}>
      <Circle {...circle} stroke={trackColor} />
      {length > 0 && (
        <Circle {...circle} stroke={color} strokeLinecap="round" strokeDasharray={`${length} ${round}`} />
      )}
    </Svg>
  );
};
