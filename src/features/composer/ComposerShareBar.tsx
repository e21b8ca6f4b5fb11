/*
 * Shows the share bar for one item and decides from the store and a feature flag which of its
 * options are on. Pressed options go straight to the caller's handler. While the screen has focus,
 * the Android navigation bar takes the background colour of the input.
 */
import { useSelector } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ShareBar } from '@/features/sharing/ShareBar';
import type { AppState } from '@/runtime/store/state';
import { useFocusEffectCustomAndroidNavBarColor } from '@/ui/card/useFocusEffectCustomAndroidNavBarColor';
import { useTheme } from '@/ui/theme/useTheme';
import type { ChatInputProps } from './types';

/** The ways to bring others into a case, under a composer at rest. */
export const ComposerShareBar = ({
  contextIsrl,
  onShareBarOptionPress,
}: Pick<ChatInputProps, 'contextIsrl' | 'onShareBarOptionPress'>) => {
  // One key object serves the flags and both selectors, so they all speak of the same item.
  const of = { contextIsrl };
  const { inputBackground } = useTheme().colors;
  const { ITEM_ORDER_VIA_CREATE_CHAT } = useFeatureFlags(of);
  // Boolean turns the answer into a primitive, which useSelector can compare by value; a missing
  // answer counts as no.
  const isDraft = useSelector((state: AppState) => Boolean(itemSettingSelectors.isDraft(state, of)));
  const mayInvite = useSelector((state: AppState) =>
    Boolean(itemSettingSelectors.isManagerOrHigher(state, of)),
  );
  useFocusEffectCustomAndroidNavBarColor({ color: inputBackground, colorDark: inputBackground });
  return (
    <ShareBar
      itemIsrl={contextIsrl}
      optionToggles={{ PUBLISH: ITEM_ORDER_VIA_CREATE_CHAT && isDraft, INVITE: mayInvite }}
      onOptionPress={onShareBarOptionPress}
    />
  );
};
