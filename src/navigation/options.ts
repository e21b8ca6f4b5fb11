/** Keys of a screen's options that the app's own header reads, beside the navigation library's own. */
export const CvnNavOption = {
  TITLE: 'title',
  HEADER_LEFT: 'CVnNav__headerLeft',
  HEADER_RIGHT: 'CVnNav__headerRight',
  HEADER_TITLE: 'CVnNav__headerTitle',
  TITLE_SUPERSCRIPT: 'CVnNav__titleSuperScript',
  HIDE_MENU: 'CVnNav__hideMenu',
  SHOW_LEFT: 'CVnNav__showLeft',
  SHOW_RIGHT: 'CVnNav__showRight',
  SHOW_TITLE: 'CVnNav__showTitle',
  IS_MODAL: 'CVnNav__isModal',
  DEFAULT_TEXT_AND_ICON_COLOR: 'CVnNav__defaultTextAndIconColor',
  STYLE: 'CVnNav__style',
} as const;

type OptionKey = (typeof CvnNavOption)[keyof typeof CvnNavOption];

/** A screen's options as the header sees them; every key may be unset. */
export type CvnNavOptions = Partial<Record<OptionKey, unknown>>;

interface NavigationLike {
  getState: () => { index: number } | undefined;
  canGoBack: () => boolean;
}

/** Whether a screen's own navigator has something below it; what encloses that navigator does not count. */
export const canNavGoBack = (navigation?: NavigationLike) =>
  Boolean(navigation?.getState()?.index) && navigation?.canGoBack() === true;
