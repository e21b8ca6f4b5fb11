import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_ITEM_CREATOR, FEED_ITEM_MENU, FEED_ITEM_SHARE } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { feedActions } from '@/domain/feeds/actions';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { shareItem } from '@/features/sharing/shareItem';
import { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import type { FeedItem } from '@/models/feedItem';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { showRowMenu } from '@/ui/list/RowMenuButton';
import { animateNextLayout } from '@/ui/motion/animateNextLayout';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { CreatorBlock } from './CreatorBlock';
import { creatorName, isInsightCase } from './entryRules';
import { shareHashOf } from './openEntry';

export const CREATOR_PHOTO_SIZE = 28;

export interface FeedItemMenuItem {
  name: string;
  callback(feedItem: FeedItem): void;
  isDestructive?: boolean;
  /** Choosing it also takes the entry out of its feed. */
  hideFeedItemOnClick?: boolean;
}

interface Props {
  feedName?: string;
  entry: FeedItem;
  isMine: boolean;
  menuItems?: readonly FeedItemMenuItem[];
  source: string;
  /** Stands in place of a creator who is anonymous. */
  tagStrip: ReactNode;
  trackClick(object: string): void;
}

/** Whoever gets the link of a question to the community may join it; a training case is public anyway. */
const useShare = (entry: FeedItem, source: string) => {
  const { INTERNAL_SHARE: useInternalShare } = useFeatureFlags();
  const itemHash = shareHashOf(entry);
  const itemIsrl = entry.instMsg?.itemIsrl;
  const { getItemShareUrl } = useGetItemShareUrl({ itemIsrl, itemHash });
  const common = { itemHash, source, useInternalShare };
  return () =>
    isInsightCase(entry)
      ? getItemShareUrl({ successCallback: ({ url }) => shareItem({ ...common, itemUrl: url }) })
      : shareItem({ ...common, itemIsrl, itemTitle: entry.titleText });
};

const IconButton = ({ type, label, onPress }: { type: IconType; label: string; onPress(): void }) => (
  <CvnPressableOpacity aria-label={label} hitSlop={DEFAULT_HIT_SLOP} onPress={onPress}>
    <Icon type={type} />
  </CvnPressableOpacity>
);

export const FeedItemHeader = ({
  feedName,
  entry,
  isMine,
  menuItems,
  source,
  tagStrip,
  trackClick,
}: Props) => {
  const dispatch = useDispatch();
  const share = useShare(entry, source);

  const choiceOf = ({ name, callback, isDestructive, hideFeedItemOnClick }: FeedItemMenuItem) => ({
    label: name,
    isDestructive,
    onPress: () => {
      callback(entry);
      if (!hideFeedItemOnClick || !feedName) return;
      dispatch(feedActions.removeFeedItem(feedName, entry));
      animateNextLayout();
    },
  });

  return (
    <View style={styles.header}>
      <View style={styles.start}>
        {entry.isCreatorAnonymous ? (
          tagStrip
        ) : (
          <CreatorBlock
            creator={entry.creator}
            name={creatorName(entry, isMine)}
            photoSize={CREATOR_PHOTO_SIZE}
            showsAssociation
            onPress={() =>
              track(FEED_ITEM_CREATOR, ANALYTICS_ACTION_EVENTS.CLICKED, {
                source,
                creatorId: entry.creator?.id,
                creatorIsAnonymous: false,
              })
            }
          />
        )}
      </View>
      <IconButton
        type={IconType.SHARE}
        label={t('share')}
        onPress={() => {
          share();
          trackClick(FEED_ITEM_SHARE);
        }}
      />
      {menuItems?.length ? (
        <IconButton
          type={IconType.MORE}
          label={t('row_actions')}
          onPress={() => {
            showRowMenu(menuItems.map(choiceOf));
            trackClick(FEED_ITEM_MENU);
          }}
        />
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[4] },
  start: { flex: 1, flexDirection: 'row' },
});
