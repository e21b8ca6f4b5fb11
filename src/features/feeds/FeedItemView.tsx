import { memo, useState } from 'react';
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_ITEM, FEED_ITEM_ANSWER_OPTIONS, FEED_ITEM_TAG } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BULLET_UNICODE } from '@/base/text';
import type { FeedItem } from '@/models/feedItem';
import { colorWithAlpha } from '@/ui/colors';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { Icon, IconType } from '@/ui/icons/Icon';
import { PressableRow } from '@/ui/list/PressableRow';
import { noOutline } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { EntryTags } from './EntryTags';
import { FeedItemFooter } from './FeedItemFooter';
import { FeedItemHeader, type FeedItemMenuItem } from './FeedItemHeader';
import { FeedItemMediaView } from './FeedItemMediaView';
import { openEntry } from './openEntry';
import { useEntryTags, useIsBeside, useStanding } from './useFeed';

interface Props {
  /** Of the feed out of which a menu's choice may take the entry. */
  feedName?: string;
  feedItem: FeedItem;
  menuItems?: readonly FeedItemMenuItem[];
  /** Before the case is opened. */
  onPress?(feedItem: FeedItem): void;
  analyticsLocation?: string;
}

const AnswerChoices = ({ entry, isHeld, onPress }: { entry: FeedItem; isHeld: boolean; onPress(): void }) => {
  const styles = useStyles(getStyles);
  const { key, colors } = useTheme();
  const behind = isHeld ? colors.primaryBackgroundHighlighted : colors.primaryBackground;
  return (
    <CvnPressable {...AROUND_CONTROLS} onPress={onPress} style={[styles.choices, noOutline]}>
      {entry.answerOptions?.map(({ name }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two choices may read alike, and none moves
        <View key={index} style={styles.choice}>
          <Icon type={IconType.CHECKBOX} color={key === 'dark' ? colors.primaryIcon : colors.blueDarker} />
          <Text type={TextClass.p4} numberOfLines={1} style={styles.choiceName}>
            {name}
          </Text>
        </View>
      ))}
      <View style={[styles.fade, gradientStyle([colorWithAlpha(behind, 0), behind], 180)]} />
    </CvnPressable>
  );
};

/** One case of a feed, as a card. */
export const FeedItemView = memo((props: Props) => {
  const {
    feedName,
    feedItem: entry,
    menuItems,
    onPress,
    analyticsLocation: source = 'FeedItem_Generic',
  } = props;
  const { titleText = '', bodyText, questionText = '' } = entry;
  const styles = useStyles(getStyles);
  const standing = useStanding(entry);
  const tags = useEntryTags(entry);
  const [isHeld, setIsHeld] = useState(false);
  const age = useTimeText(() => entry.date?.getPrettyTimeStringRelativeShortest());

  const trackClick = (object: string) =>
    track(object, ANALYTICS_ACTION_EVENTS.CLICKED, { source, feedItemId: entry.id });
  const open = (object: string) => {
    onPress?.(entry);
    openEntry(entry, 'feedItem', { enterMethod: ITEM_ENTER_METHOD.FEED });
    trackClick(object);
  };

  const tagStrip = tags.length > 0 && (
    <CvnPressable {...AROUND_CONTROLS} style={[styles.strip, noOutline]}>
      <EntryTags tags={tags} showsHidden={standing.isDone} onPressTag={() => trackClick(FEED_ITEM_TAG)}>
        {age ? <Text type={TextClass.p6}>{`    ${BULLET_UNICODE}   ${age}`}</Text> : null}
      </EntryTags>
    </CvnPressable>
  );

  return (
    <PressableRow
      label={titleText || t('untitled')}
      testID="FeedItem"
      isCurrent={useIsBeside(entry)}
      onPress={() => open(FEED_ITEM)}
      onPressIn={() => setIsHeld(true)}
      onPressOut={() => setIsHeld(false)}
      style={styles.card}
    >
      <FeedItemHeader
        feedName={feedName}
        entry={entry}
        isMine={standing.isMine}
        menuItems={menuItems}
        source={source}
        tagStrip={tagStrip}
        trackClick={trackClick}
      />
      {!entry.isCreatorAnonymous && tagStrip}
      {titleText ? (
        <Text type={TextClass.p3} isBold numberOfLines={3} style={styles.title}>
          {titleText}
        </Text>
      ) : null}
      {bodyText ? (
        <Text type={TextClass.p4} numberOfLines={3}>
          {bodyText}
        </Text>
      ) : null}
      <FeedItemMediaView feedItemMedia={entry.media} />
      {questionText && questionText.trim() !== titleText.trim() ? (
        <Text type={TextClass.p4} isBold numberOfLines={3} style={styles.question}>
          {questionText}
        </Text>
      ) : null}
      {entry.answerOptions?.length ? (
        <AnswerChoices entry={entry} isHeld={isHeld} onPress={() => open(FEED_ITEM_ANSWER_OPTIONS)} />
      ) : null}
      <FeedItemFooter entry={entry} standing={standing} open={open} />
    </PressableRow>
  );
});

const getStyles = ({ colors }: Theme) => ({
  card: { paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[5], gap: spacingScale[2] },
  strip: { flexDirection: 'row' as const, flexShrink: 1 },
  title: { fontSize: 18 },
  question: { fontStyle: 'italic' as const },
  choices: { gap: spacingScale[1] },
  choice: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[2],
    padding: spacingScale[2],
    borderRadius: BORDER_RADIUS_DEFAULT,
    backgroundColor: colors.inputBackground,
  },
  choiceName: { flex: 1 },
  fade: { ...commonStyles.fullAbsolute, top: undefined, height: 60, maxHeight: '100%' as const },
});
