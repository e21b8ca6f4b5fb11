import { PROFILE_PROMPT_PURCHASE_IMPACT } from '@/features/prompts/profilePrompts';
import { MainNavigationService } from '@/navigation/service';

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
