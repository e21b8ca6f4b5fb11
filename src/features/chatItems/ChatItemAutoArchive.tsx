/*
 * Shows how long it takes until an item is archived, with a button that calls it off. The
 * countdown keeps only its text as state and works it out anew from the service's clock at each
 * tick, so late or skipped ticks don't add up to an error. Both ways out go through the store: the
 * end of the countdown and the press on cancel each dispatch an action of their own.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { serviceTime } from '@/base/clock';
import type { DateTime } from '@/base/dateTime';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import type { ChatItem } from '@/models/chatItem';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text, type Props as TextProps } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { itemStyles } from './itemStyles';

interface CountdownProps extends TextProps {
  chatUuid: string;
  chatItemId?: number;
  clientGeneratedId?: string;
  futureDateTime?: DateTime | null;
  /** In ms. */
  interval?: number;
}

/**
 * Rounds down before padding, so 5.9 gives "05" and a part never reads "60".
 */
const twoDigits = (count: number) => String(Math.floor(count)).padStart(2, '0');

/** "25:00:05": hours never become days. */
const timeUntil = (moment?: DateTime | null) => {
  if (!moment) return undefined;
  // Never below 0, so a late tick can't show a negative time. With 90,005,000 ms left this is
  // 90005 seconds: 25 hours, 0 minutes and 5 seconds.
  const seconds = Math.max(moment.valueOf() - serviceTime(), 0) / 1000;
  return `${Math.floor(seconds / 3600)}:${twoDigits((seconds / 60) % 60)}:${twoDigits(seconds % 60)}`;
};

/** Counts down, and at the end takes the item out of the list; the service archives it by itself. */
export const ChatItemCountdown = ({
  chatUuid,
  chatItemId,
  clientGeneratedId,
  futureDateTime,
  interval = 1000,
  ...rest
}: CountdownProps) => {
  const dispatch = useDispatch();
  // Worked out at the first render, or the text would be missing until the first tick.
  const [text, setText] = useState(() => timeUntil(futureDateTime));
  useEffect(() => {
    const timer = setInterval(() => {
      // Without a date isPast gives undefined, so the timer runs on, the text stays undefined and
      // nothing is drawn.
      if (!futureDateTime?.isPast()) return setText(timeUntil(futureDateTime));
      // Stopped before the dispatch, or each further tick would send the action again.
      clearInterval(timer);
      dispatch(chatActions.archivedItem(chatUuid, chatItemId, clientGeneratedId));
    }, interval);
    // Runs on unmounting and whenever a dependency changes, so a new date never leaves two timers
    // running.
    return () => clearInterval(timer);
  }, [chatUuid, chatItemId, clientGeneratedId, futureDateTime, interval, dispatch]);
  return text ? <Text {...rest}>{text}</Text> : null;
};

export const ChatItemAutoArchive = ({ item }: { item: ChatItem }) => {
  const dispatch = useDispatch();
  const { blue } = useTheme().colors;
  const styles = useStyles(itemStyles);
  const { chatUuid = '' } = item;
  return (
    <View style={styles.spacedRow}>
      <Text type={TextClass.p6} style={styles.pending}>
        {`${t('auto_archive')}:\u00A0`}
        <ChatItemCountdown
          chatUuid={chatUuid}
          chatItemId={item.id}
          clientGeneratedId={item.clientGeneratedId}
          futureDateTime={item.archivedAt}
          type={TextClass.p6}
          style={styles.pending}
        />
      </Text>
      <CvnPressableOpacity
        hitSlop={LARGE_HIT_SLOP}
        onPress={() => dispatch(chatActions.archiveChatItem({ chatUuid, chatItem: item, isArchived: false }))}
      >
        <Text type={TextClass.p6} style={styles.muted}>
          (
          <Text type={TextClass.p6} style={{ color: blue }}>
            {t('cancel').toLowerCase()}
          </Text>
          )
        </Text>
      </CvnPressableOpacity>
    </View>
  );
};
