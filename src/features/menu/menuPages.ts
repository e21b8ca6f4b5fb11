import { hasTwoPanes } from '@/base/device/panes';
import { PROFILE_PROMPT_PURCHASE_IMPACT } from '@/features/prompts/profilePrompts';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';

interface WebPage {
  title: string;
  url: string;
}

interface Owner {
  id?: number;
  fullName?: string;
}

// Tabs and dialogs are in the main container only, wherever the menu is opened.
export const openOwnProfile = ({ id, fullName }: Owner) =>
  MainNavigationService.navigate('ProfileTab', { userId: id, userName: fullName });

export const openImpactPurchase = ({ id, fullName }: Owner) =>
  MainNavigationService.navigate('ProfileTab', {
    userId: id,
    userName: fullName,
    prompt: PROFILE_PROMPT_PURCHASE_IMPACT,
  });

/** Before the sign-in and during the first steps there is one pane, however wide the window is. */
const hasPaneBeside = () => hasTwoPanes() && activeNavigationService.isReady();

export const openWebPage = (page: WebPage) =>
  (hasPaneBeside() ? activeNavigationService : MainNavigationService).navigate('WebviewScreen', { ...page });

/** Pages for a short look lie over the present one, unless there is a pane for them. */
export const openWebPageOnTop = (page: WebPage) =>
  hasPaneBeside() ? openWebPage(page) : MainNavigationService.navigate('WebviewScreenModal', { ...page });
