import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_ITEM_SIMPLE, FEED_ITEM_SIMPLE_CREATOR } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { FeedItem } from '@/models/feedItem';
import type { ISRL } from '@/models/isrl';
import { PressableRow, type PressableRowProps } from '@/ui/list/PressableRow';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import { CreatorBlock } from './CreatorBlock';
import { EntryButton } from './EntryButton';
import { EntryTags } from './EntryTags';
import { creatorName, gradientOfType, impactLabel } from './entryRules';
import { openEntry } from './openEntry';
import { useEntryTags, useIsBeside, useStanding } from './useFeed';

export const SIMPLE_PHOTO_SIZE = 20;
const BUTTON_HEIGHT = 20;

interface FeedItemSimpleProps extends Omit<PressableRowProps, 'label'> {
  item: FeedItem;
  showBodyText?: boolean;
  showTags?: boolean;
  itemEnterMethod?: ITEM_ENTER_METHOD;
  itemEnterPackIsrl?: ISRL | null;
  customTopRightComponent?: ReactNode;
  /** After the case was opened. */
  onPress?(): void;
  /** While rows are chosen, a press ticks this one instead of opening its case. */
  onTick?(): void;
  analyticsLocation?: string;
}

/** One case of a feed, as a compact row. */
export const FeedItemSimple = ({
  item,
  showBodyText = true,
  showTags = false,
  itemEnterMethod = ITEM_ENTER_METHOD.FEED,
  itemEnterPackIsrl,
  customTopRightComponent,
  onPress,
  onTick,
  analyticsLocation: source = 'FeedItemSimple',
  style,
  children,
  ...rest
}: FeedItemSimpleProps) => {
  const { colors } = useTheme();
  const { isMine, isDone, impact } = useStanding(item);
  const tags = useEntryTags(item);

  const open = () => {
    openEntry(item, 'feedItemSimple', { enterMethod: itemEnterMethod, packIsrl: itemEnterPackIsrl });
    track(FEED_ITEM_SIMPLE, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
    onPress?.();
  };

  return (
    <PressableRow
      {...rest}
      label={item.titleText || t('untitled')}
      isCurrent={useIsBeside(item)}
      onPress={onTick ?? open}
      style={[styles.row, style]}
    >
      {rest.isTicked !== undefined && <CvnCheckBox isOn={rest.isTicked} />}
      <View style={styles.content}>
        <View style={styles.header}>
          <View style={styles.creator}>
            <CreatorBlock
              creator={item.creator}
              name={creatorName(item, isMine, t('me'))}
              isAnonymous={item.isCreatorAnonymous}
              photoSize={SIMPLE_PHOTO_SIZE}
              onPress={() =>
                track(FEED_ITEM_SIMPLE_CREATOR, ANALYTICS_ACTION_EVENTS.CLICKED, {
                  source,
                  creatorId: item.creator?.id,
                  creatorIsAnonymous: false,
                })
              }
            />
          </View>
          {customTopRightComponent}
          {impact !== 0 && (
            <EntryButton
              label={impactLabel(impact)}
              impact={impact}
              gradient={colors[gradientOfType(item)]}
              height={BUTTON_HEIGHT}
              textClass={TextClass.p6}
              onPress={open}
            />
          )}
        </View>
        {item.titleText ? (
          <Text type={TextClass.p3} isBold numberOfLines={1}>
            {item.titleText}
          </Text>
        ) : null}
        {showBodyText && item.bodyText ? (
          <Text type={TextClass.p4} numberOfLines={1}>
            {item.bodyText}
          </Text>
        ) : null}
        {showTags && tags.length > 0 && (
          <EntryTags tags={tags} showsHidden={isDone} isSmall style={styles.tags} />
        )}
      </View>
      {children}
    </PressableRow>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  content: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2], marginBottom: spacingScale[2] },
  creator: { flex: 1, flexDirection: 'row' },
  tags: { marginTop: spacingScale[2] },
});
