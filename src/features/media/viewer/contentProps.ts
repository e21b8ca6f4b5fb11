/** What a page tells the view of its kind of file. */
export interface ContentProps {
  /** With the login, where it needs one. */
  url: string;
  onPress?(): void;
  onLoadStart(): void;
  onLoad(): void;
  onError(): void;
  onZoomChange?(isZoomed: boolean): void;
}

/** Of the header and of the footer, without the safe area. */
export const BAR_HEIGHT = 52;
