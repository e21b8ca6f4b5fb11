import { USE_MULTI_PANE_NAV } from '@/base/settings';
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

export const openWebPage = (page: WebPage) => activeNavigationService.navigate('WebviewScreen', { ...page });

/** Pages for a short look lie over the present one, unless there is a pane for them. */
export const openWebPageOnTop = (page: WebPage) =>
  activeNavigationService.navigate(USE_MULTI_PANE_NAV ? 'WebviewScreen' : 'WebviewScreenModal', { ...page });
