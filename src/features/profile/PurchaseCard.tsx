/*
 * Shows the purchase form as a card over the profile and hides the tab bar meanwhile. The owner
 * holds isOpen: when it turns true, an effect switches the router to the one prompt. The overlay,
 * the cancel button and a finished form all lead through close, which switches the router back and
 * tells the owner. The purchase itself begins only after that, in purchaseImpact.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Currency } from '@/base/enums';
import { t } from '@/base/strings';
import type { Purchase } from '@/domain/orders/actions';
import { TabBarVisibility } from '@/features/chrome/tabBarVisibility';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { purchaseImpact } from '@/features/payments/purchaseImpact';
import { PROFILE_PROMPT_PURCHASE_IMPACT } from '@/features/prompts/profilePrompts';
import { CvnRouteParam } from '@/navigation/params';
import { columnStyle } from '@/ui/card/column';
import { Prompt, PromptRouter } from '@/ui/prompt/PromptRouter';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { useTheme } from '@/ui/theme/useTheme';

const { TAB_BAR_VISIBILITY, TAB_BAR_VISIBILITY_CHANGE_DISABLED } = CvnRouteParam;

/** The bar is fixed only after it has gone, so that no scrolling brings it back. */
const useHiddenTabBar = (isHidden: boolean) => {
  const { setParams } = useNavigation<{ setParams(params: object): void }>();
  useEffect(() => {
    if (!isHidden) return;
    setParams({ [TAB_BAR_VISIBILITY]: TabBarVisibility.HIDDEN });
    // No delay is given, because it is enough that the lock arrives in a later task than the
    // hiding.
    const timer = setTimeout(() => setParams({ [TAB_BAR_VISIBILITY_CHANGE_DISABLED]: true }));
    // Runs on closing and on unmounting alike. The timer has to be cleared first: a card closed at
    // once would otherwise lock the bar after it was given back.
    return () => {
      clearTimeout(timer);
      setParams({
        [TAB_BAR_VISIBILITY_CHANGE_DISABLED]: false,
        [TAB_BAR_VISIBILITY]: TabBarVisibility.DEFAULT,
      });
    };
  }, [isHidden, setParams]);
};

interface Props {
  isOpen: boolean;
  onClose(): void;
  onHeightFinishedChanging(height: number): void;
}

/** The card with which Impact is bought from the profile. */
export const PurchaseCard = ({ isOpen, onClose, onHeightFinishedChanging }: Props) => {
  const { backgroundOverlay } = useTheme().colors;
  const router = useRef<PromptRouterHandle>(null);
  useHiddenTabBar(isOpen);

  useEffect(() => {
    // Only the opening is handled here. The way back is in close, together with the word to the
    // owner.
    if (!isOpen) return;
    router.current?.switchTo({ prompt: PROFILE_PROMPT_PURCHASE_IMPACT });
  }, [isOpen]);

  const close = () => {
    router.current?.switchToPrev();
    onClose();
  };

  const buy = (purchase: Purchase) => {
    // The card can still be pressed while it leaves.
    if (!isOpen) return;
    // Through onClose the owner is expected to turn isOpen false, and that is what lets the check
    // above stop a second press. So this comes before the purchase, not after it.
    close();
    purchaseImpact(purchase);
  };

  return (
    <PromptRouter
      ref={router}
      aria-label={t('profile_purchase_impact_prompt_title')}
      style={columnStyle}
      backgroundOverlayColor={backgroundOverlay}
      onBackgroundOverlayPress={close}
      onHeightFinishedChanging={onHeightFinishedChanging}
    >
      <Prompt
        name={PROFILE_PROMPT_PURCHASE_IMPACT}
        comp={CreditCardPaymentPrompt}
        compProps={{
          title: t('profile_purchase_impact_prompt_title'),
          selectedCurrency: Currency.IMPACT,
          analyticsLocation: 'Profile',
          onCancel: close,
          onSuccess: buy,
        }}
      />
    </PromptRouter>
  );
};
