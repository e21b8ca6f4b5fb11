import type { RouteName } from './routes';

/**
 * What each route is opened with. A screen adds its own:
 * `declare module '@/navigation/params' { interface RouteParams { CaseScreen: { itemIsrlStr: string } } }`
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the screens' own declarations
export interface RouteParams {}

export type ParamsOf<Name extends RouteName> = Name extends keyof RouteParams
  ? RouteParams[Name]
  : Record<string, unknown>;

/** The parameters through which a screen drives the header and the tab bar around it. */
export const CvnRouteParam = {
  TAB_BAR_VISIBILITY: 'tabBarVisibility',
  HEADER_VISIBILITY: 'headerVisibility',
  TAB_BAR_VISIBILITY_CHANGE_DISABLED: 'tabBarVisibilityChangeDisabled',
  HEADER_VISIBILITY_CHANGE_DISABLED: 'headerVisibilityChangeDisabled',
  TAB_BAR_CAROUSEL_TOGGLED: 'tabBarCarouselToggled',
} as const;

export const CvnNavEmitEvent = {
  UNHIDE_NAV: 'UNHIDE_NAV',
  TAB_PRESS: 'tabPress',
  TAB_LONG_PRESS: 'tabLongPress',
} as const;
