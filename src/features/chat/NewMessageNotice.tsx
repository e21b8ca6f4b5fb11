import { AccessibilityInfo, StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { chatSelectors } from '@/domain/chats/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { ChatItemStatus } from '@/models/chatItem';
import { isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { authorNameOf, spokenText } from './spokenText';

/** Has a screen reader say what somebody else has just written. The list can't: its rows come and go as it scrolls. */
export const NewMessageNotice = ({ chatUuid }: { chatUuid: string }) => {
  const arrived = useSelector((state: AppState) => {
    const last = chatSelectors.chatItems(state, { chatUuid }).at(-1);
    const isLive = last?.status === ChatItemStatus.DELIVERED && !last.deletedAt;
    return isLive && !isrlUtils.isEqual(last.createdByIsrl, myUserSelectors.isrl(state)) ? last : undefined;
  });
  const author = useSelector((state: AppState) => authorNameOf(state, arrived));
  const notice = arrived && author ? spokenText(arrived, author) : '';

  // That system knows no live regions.
  useChangeEffect(notice, () => {
    if (IS_PLATFORM_IOS && notice) AccessibilityInfo.announceForAccessibility(notice);
  });

  return (
    <Text aria-live="polite" style={styles.unseen}>
      {notice}
    </Text>
  );
};

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0, userSelect: 'none' },
});
