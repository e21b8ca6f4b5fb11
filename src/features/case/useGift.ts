import { type RefObject, useState } from 'react';
import { useSelector } from 'react-redux';
import { ClassId, Currency } from '@/base/enums';
import { fill, t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { userForId } from '@/domain/agents/selectors';
import { ChatItemInteractionType, type OnChatItemInteraction } from '@/features/chatItems/interactions';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { CreditCardPaymentPromptProps } from '@/features/payments/CreditCardPaymentPrompt';
import type { GiftPromptProps } from '@/features/payments/GiftPrompt';
import { purchaseImpact } from '@/features/payments/purchaseImpact';
import { CasePrompt } from '@/features/prompts/casePrompts';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';

interface Gift {
  /** It was offered unasked, so it is skipped rather than cancelled. */
  followsSolve: boolean;
  /** Without it the gift is for the case, and goes to its creator. */
  forAnswer?: { contextIsrl?: ISRL | null; gifteeIsrl?: ISRL | null };
}

const textsFor = (context: ISRL | null | undefined, name = '') => {
  if (context?.classId === ClassId.ITEM)
    return { title: t('case_gift_prompt_title'), subtitle: t('case_gift_prompt_subtitle') };
  if (context?.classId !== ClassId.INSIGHT) return undefined;
  return {
    title: t('insight_gift_prompt_title'),
    subtitle: fill(t('insight_gift_prompt_subtitle'), { '%s': name }),
  };
};

/** What the gift card is about, and the way through the card purchase when a gift fails. */
export const useGift = (itemIsrl: ISRL, router: RefObject<PromptRouterHandle | null>) => {
  const { IMPACT_PURCHASE } = useFeatureFlags({ itemIsrl });
  const [gift, setGift] = useState<Gift>({ followsSolve: false });
  const creatorIsrl = useSelector((state: AppState) => itemSettingSelectors.creatorIsrl(state, { itemIsrl }));
  const { contextIsrl, gifteeIsrl } = gift.forAnswer ?? { contextIsrl: itemIsrl, gifteeIsrl: creatorIsrl };
  const name = useSelector((state: AppState) => userForId(state, { userId: gifteeIsrl?.objectId })?.fullName);

  const goBack = () => router.current?.switchToPrev();
  const goBackFrom = (from: CasePrompt) => () => router.current?.switchToPrev({ from });
  const purchase: CreditCardPaymentPromptProps = {
    selectedCurrency: Currency.IMPACT,
    onCancel: goBack,
    onSuccess: (bought) => purchaseImpact(bought, { onSuccess: goBackFrom(CasePrompt.CREDIT_CARD) }),
  };

  const promptProps: GiftPromptProps = {
    ...textsFor(contextIsrl, name || t('anonymous')),
    contextIsrl,
    itemIsrl,
    gifteeIsrl,
    cancelButtonText: t(gift.followsSolve ? 'skip' : 'cancel'),
    onCancel: goBack,
    onSuccess: goBackFrom(CasePrompt.GIFT),
    onFailure: () => {
      // The answer may come late, when another card is in use.
      if (IMPACT_PURCHASE && router.current?.curPrompt === CasePrompt.GIFT)
        router.current.switchTo({ prompt: CasePrompt.CREDIT_CARD, propOverrides: purchase });
    },
  };

  const onChatItemInteraction: OnChatItemInteraction = ({ interactionType, chatItem }) => {
    if (interactionType !== ChatItemInteractionType.GIFT || !chatItem) return;
    const forAnswer = {
      contextIsrl: chatItem.processedInstMsgData?.insightIsrl,
      gifteeIsrl: chatItem.createdByIsrl,
    };
    setGift((before) => ({ ...before, forAnswer }));
    router.current?.switchTo({ prompt: CasePrompt.GIFT });
  };

  return {
    promptProps,
    onChatItemInteraction,
    aimAtCreator: (followsSolve: boolean) => setGift({ followsSolve }),
  };
};
