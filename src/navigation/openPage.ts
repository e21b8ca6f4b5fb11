import { hasTwoPanes } from '@/base/device/panes';
import { openURL } from '@/base/platform';
import { isServiceUrl, parseUrl } from '@/base/urls';
import type { ParamsOf } from './params';
import { NAVIGATOR_ROUTE_NAMES } from './routes';
import { activeNavigationService, MainNavigationService } from './service';

const { WEBVIEW_SCREEN, WEBVIEW_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;

type Page = ParamsOf<typeof WEBVIEW_SCREEN>;

/**
 * Most pages of others forbid a browser to show them within the app, and no browser shows a document there. Nobody tells
 * the app that its frame has stayed empty.
 */
const isShownHere = ({ url }: Page) =>
  process.env.EXPO_OS !== 'web' || (isServiceUrl(url) && !/\.pdf$/i.test(parseUrl(url)?.pathname ?? ''));

/** Shows the page the given way, or hands it to the browser where the app can't show it. */
const openBy = (show: (page: Page) => Promise<void>) => (page: Page) =>
  isShownHere(page) ? show(page) : openURL(page.url);

/** Before the sign-in and during the first steps there is one pane, however wide the window is. */
const hasPaneBeside = () => hasTwoPanes() && activeNavigationService.isReady();

/** Above everything else. */
export const openPage = openBy((page) => MainNavigationService.navigate(WEBVIEW_SCREEN_MODAL, page));

/** As a screen among others, in the right pane where there is one. */
export const openPageAsScreen = openBy((page) =>
  (hasPaneBeside() ? activeNavigationService : MainNavigationService).navigate(WEBVIEW_SCREEN, page),
);

/** For a short look: above everything else, unless there is a pane for it. */
export const openPageBeside = (page: Page) => (hasPaneBeside() ? openPageAsScreen : openPage)(page);
