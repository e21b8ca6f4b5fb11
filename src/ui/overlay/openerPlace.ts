/** The edges of a control, in points of the window. */
export interface OpenerPlace {
  top: number;
  bottom: number;
  right: number;
}

/** On a device a sheet comes from the bottom, wherever it was asked for. */
export const findOpenerPlace = (): OpenerPlace | undefined => undefined;
