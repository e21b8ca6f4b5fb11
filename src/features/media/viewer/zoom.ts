export const MIN_SCALE = 1;
export const MAX_SCALE = 10;

/** Measured from the middle of the frame. */
export interface Point {
  x: number;
  y: number;
}

/** How large the picture is drawn, and where its middle lies. */
export interface Zoom extends Point {
  scale: number;
}

interface Size {
  width: number;
  height: number;
}

export const UNZOOMED: Zoom = { scale: MIN_SCALE, x: 0, y: 0 };

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

/** What lies under the point stays there. */
export const zoomAt = (zoom: Zoom, factor: number, at: Point): Zoom => {
  const scale = clamp(zoom.scale * factor, MIN_SCALE, MAX_SCALE);
  const grown = scale / zoom.scale;
  return { scale, x: at.x - (at.x - zoom.x) * grown, y: at.y - (at.y - zoom.y) * grown };
};

export const panBy = (zoom: Zoom, x: number, y: number): Zoom => ({ ...zoom, x: zoom.x + x, y: zoom.y + y });

/** No edge of the picture, which is fitted into the frame, comes further in than it has to. */
export const keepInFrame = ({ scale, x, y }: Zoom, picture: Size, frame: Size): Zoom => {
  const drawn = scale * Math.min(frame.width / picture.width, frame.height / picture.height);
  const within = (offset: number, edge: keyof Size) => {
    const room = Math.max(picture[edge] * drawn - frame[edge], 0) / 2;
    return clamp(offset, -room, room);
  };
  return { scale, x: within(x, 'width'), y: within(y, 'height') };
};
