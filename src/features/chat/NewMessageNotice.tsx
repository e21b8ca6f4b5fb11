import { useMemo } from 'react';
import { AccessibilityInfo, StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { chatSelectors } from '@/domain/chats/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { type ChatItem, ChatItemStatus } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { authorNameOf, spokenText } from './spokenText';

/** It need not be the last item: a synthesis has its place long before its text, and a dose may be corrected. */
const latestNews = (chatItems: readonly ChatItem[], userIsrl?: ISRL | null) => {
  let latest: ChatItem | undefined;
  for (const item of chatItems) {
    const isNews =
      item.status === ChatItemStatus.DELIVERED && !isrlUtils.isEqual(item.createdByIsrl, userIsrl);
    if (isNews && Number(item.updatedAt ?? 0) >= Number(latest?.updatedAt ?? 0)) latest = item;
  }
  return latest;
};

/** Has a screen reader say what somebody else has just written. The list can't: its rows come and go as it scrolls. */
export const NewMessageNotice = ({ chatUuid }: { chatUuid: string }) => {
  const chatItems = useSelector((state: AppState) => chatSelectors.chatItems(state, { chatUuid }));
  const userIsrl = useSelector(myUserSelectors.isrl);
  const news = useMemo(() => latestNews(chatItems, userIsrl), [chatItems, userIsrl]);
  const author = useSelector((state: AppState) => authorNameOf(state, news));
  const notice = news && author && !news.deletedAt ? spokenText(news, author) : '';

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
