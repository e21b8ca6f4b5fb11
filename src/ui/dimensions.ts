import { Dimensions, Platform, type ScaledSize } from 'react-native';

export const ZERO_HIT_SLOP_SIZE = 0;
export const DEFAULT_HIT_SLOP_SIZE = 5;
export const LARGE_HIT_SLOP_SIZE = 10;
export const EXTRA_LARGE_HIT_SLOP_SIZE = 15;

/** Of the bar above a screen, without the device's own. */
export const HEADER_HEIGHT = 54;

const onAllSides = (size: number) => ({ top: size, bottom: size, left: size, right: size });

export const ZERO_HIT_SLOP = onAllSides(ZERO_HIT_SLOP_SIZE);
export const DEFAULT_HIT_SLOP = onAllSides(DEFAULT_HIT_SLOP_SIZE);
export const LARGE_HIT_SLOP = onAllSides(LARGE_HIT_SLOP_SIZE);
export const EXTRA_LARGE_HIT_SLOP = onAllSides(EXTRA_LARGE_HIT_SLOP_SIZE);

export const DimensionsType = {
  /** The area that the app draws in. */
  WINDOW: 'window',
  /** The whole display. */
  SCREEN: 'screen',
} as const;
export type DimensionsType = (typeof DimensionsType)[keyof typeof DimensionsType];

/** Read anew at each call: windows are resized and devices turned. */
export const getFullDimensionSize = ({ dimensionsType }: { dimensionsType: DimensionsType }): ScaledSize => {
  // In a browser the app's screen is the page, not the monitor that it stands on.
  const isPage = Platform.OS === 'web' && dimensionsType === DimensionsType.SCREEN;
  const size: Partial<ScaledSize> | undefined = Dimensions.get(
    isPage ? DimensionsType.WINDOW : dimensionsType,
  );
  // Unlike the window, the page keeps its height while a keyboard lies over it.
  const height = (isPage && document.documentElement.clientHeight) || size?.height;
  return { scale: 1, fontScale: 1, ...size, width: size?.width ?? 0, height: height ?? 0 };
};

export const getFullWindowSize = () => getFullDimensionSize({ dimensionsType: DimensionsType.WINDOW });
export const getFullScreenSize = () => getFullDimensionSize({ dimensionsType: DimensionsType.SCREEN });

export const getFullWindowWidth = () => getFullWindowSize().width;
export const getFullWindowHeight = () => getFullWindowSize().height;
export const getFullScreenWidth = () => getFullScreenSize().width;
export const getFullScreenHeight = () => getFullScreenSize().height;

export const SEARCH_TEXT_INPUT_HEIGHT = 36;
/** Fixed at start, so that a card does not jump when the device turns. */
export const MAX_CARDVIEW_SCROLL_VIEW_HEIGHT = 0.4 * getFullScreenHeight();
