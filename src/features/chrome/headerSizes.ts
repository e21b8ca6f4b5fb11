/** Sizes of the header's signs in layout points, for everything that has to look like it. */
export const NAV_ICON_STROKE_WIDTH = 2;
export const NAV_ICON_CLOSE_SIZE = 16;
export const NAV_ICON_CLOSE_STROKE_WIDTH = 2.25;
export const NAV_ICON_BACK_SIZE = 18;
export const NAV_DEFAULT_INNER_MIN_HEIGHT = 22;
export const NAV_USER_IMAGE_SIZE = 22;
export const NAV_TITLE_CVN_SYMBOL_SIZE = 28;
export const NAV_TITLE_CVN_SYMBOL_STROKE_WIDTH = 3;
