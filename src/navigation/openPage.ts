import { showsForeignPages } from '@/base/device/foreignPages';
import { openURL } from '@/base/platform';
import { isServiceUrl } from '@/base/urls';
import { NAVIGATOR_ROUTE_NAMES } from './routes';
import { MainNavigationService } from './service';

/** Shows a page above everything else, or hands it to the browser where the app can't show it. */
export const openPage = (url: string) =>
  showsForeignPages || isServiceUrl(url)
    ? MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.WEBVIEW_SCREEN_MODAL, { url })
    : openURL(url);
