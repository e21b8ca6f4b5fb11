/*
 * Lays out the inside of an inbox row: the photos of the people involved, then a column of texts.
 * What `isInsider` says about the reader decides the order of the texts. For an insider the title
 * is in the first line and the snippet may take two; for others the creator's name comes first,
 * the title below it and the snippet takes one. The sizes exported here also fix the row's padding
 * and least height, which the row itself and the list's count of first rows rely on.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { MEMBERSHIP_ROLE_TO_NAME } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BULLET_UNICODE } from '@/base/text';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { creatorName } from '@/features/feeds/entryRules';
import { useEntryTags, useStanding } from '@/features/feeds/useFeed';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { TagList } from '@/features/tags/TagList';
import type { FeedItem } from '@/models/feedItem';
import { ItemSetting } from '@/models/itemSetting';
import { withoutListTags } from '@/models/markup/parse';
import { ItemMembership } from '@/models/membership';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { Icon, IconType } from '@/ui/icons/Icon';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import {
  AGENT_IMAGE_BORDER_WIDTH,
  AGENT_IMAGE_SIZE,
  getAgentListForItemFromCreatorAndCollaborators,
  hasAnonymousCreator,
  MAX_AGENT_IMAGES,
} from './inboxPeople';

/**
 * Spread into the style of the row in InboxItem and counted in the height below, so a change here
 * moves both together.
 */
export const ROW_INSET = {
  paddingVertical: spacingScale[2],
  paddingHorizontal: spacingScale[4],
  gap: spacingScale[3],
};
const PHOTO_MARGIN = 2;
/**
 * Room for two photos on top of each other, the padding above and below, and the margin that
 * photos at the top have. The list divides the window's height by this to decide how many rows to
 * draw first.
 */
export const INBOX_ROW_HEIGHT = 2 * AGENT_IMAGE_SIZE + 2 * ROW_INSET.paddingVertical + PHOTO_MARGIN;

/**
 * Makes one running line of the text: line breaks become spaces first, then runs of blanks shrink
 * to one, so "Fever\r\n\r\nsince Monday" ends as "Fever since Monday". In the other order the
 * spaces made from breaks would stay doubled. A missing text counts as empty.
 */
const snippetOf = (text = '') =>
  withoutListTags(text)
    .replace(/\r\n|[\r\n]/g, ' ')
    .replace(/\s{2,}/g, ' ');

/** A discussion stays among its members. */
const isPublished = ({ itemType, itemStatus: status }: FeedItem) =>
  !ItemSetting.isDraft({ status }) && !ItemSetting.isDiscussion({ itemType });

/** A solver learns whose case it is; to everybody closer to it the title says enough. */
const isInsider = ({ membershipRole: role }: FeedItem) => ItemMembership.isViewer({ role });

/**
 * The role is named only for readers who are no insiders, the globe is shown only to insiders and
 * only for a published case. A missing role or date is dropped before joining, so no bullet is
 * left over.
 */
const Facts = ({ entry }: { entry: FeedItem }) => {
  const styles = useStyles(getStyles);
  const { green } = useTheme().colors;
  const date = useTimeText(() => entry.date?.getPrettyTimeStringSimple());
  const role = isInsider(entry) ? undefined : MEMBERSHIP_ROLE_TO_NAME[entry.membershipRole ?? ''];
  return (
    <View style={styles.facts}>
      {isInsider(entry) && isPublished(entry) && <Icon type={IconType.GLOBE} color={green} iconSize={14} />}
      <Text type={TextClass.p5} isBold={entry.isUnread}>
        {[role, date].filter(Boolean).join(` ${BULLET_UNICODE} `)}
      </Text>
      {entry.isUnread && <View role="img" aria-label={t('unread')} style={styles.dot} />}
    </View>
  );
};

/**
 * A component of its own so that its hook runs only when tags are shown. Called behind the feature
 * flag in the parent, the hook would change the order of hooks there whenever the flag changed.
 */
const Tags = ({ entry }: { entry: FeedItem }) => <TagList tags={useEntryTags(entry)} overrideDefaultHide />;

interface Props {
  entry: FeedItem;
  /** By default the photos are centred beside a lone title. */
  centresPhotos?: boolean;
}

/** The photos and texts of an inbox row. */
export const InboxItemContent = ({ entry, centresPhotos }: Props) => {
  const styles = useStyles(getStyles);
  const { INBOX_ITEM_SHOW_TAGS } = useFeatureFlags();
  const userIsrl = useSelector(myUserSelectors.isrl);
  const { isMine } = useStanding(entry);
  // The photos and the creator's name are both derived from this copy. Using the plain entry for
  // one of them could show a creator whom the other keeps anonymous.
  const named = { ...entry, isCreatorAnonymous: hasAnonymousCreator(entry) };
  const people = getAgentListForItemFromCreatorAndCollaborators({ ...named, userIsrl });
  const snippet = snippetOf(entry.bodyText);
  const { isUnread } = entry;

  // Built once and placed in one of two spots below. In the header it has to fill the line, which
  // pushes the facts to the right edge; on a line of its own it needs no such style.
  const title = (
    <Text
      type={TextClass.p3}
      boldness={isUnread ? TEXT_BOLDNESS.BOLD : TEXT_BOLDNESS.MEDIUM}
      numberOfLines={1}
      enableParsingData
      testID={[TestId.INBOX_ITEM, entry.itemType, TestId.TITLE].join(':')}
      style={isInsider(entry) && styles.rest}
    >
      {entry.titleText || t('untitled')}
    </Text>
  );

  // A fragment, since the row around it sets photos and texts side by side with its own gap. For
  // the photos `??` lets an explicit false win, as the inbox list passes it: they then stay at the
  // top even beside a lone title.
  return (
    <>
      <AgentImageList
        agents={people}
        agentsLength={people.length}
        flexDirection="column"
        imageSize={AGENT_IMAGE_SIZE}
        imageBorderWidth={AGENT_IMAGE_BORDER_WIDTH}
        maxImageCount={MAX_AGENT_IMAGES}
        minImageCount={1}
        style={(centresPhotos ?? (!snippet && !INBOX_ITEM_SHOW_TAGS)) ? styles.centred : styles.atTop}
      />
      <View style={styles.texts}>
        <View style={styles.header}>
          {isInsider(entry) ? (
            title
          ) : (
            <Text type={TextClass.p4} isBold={isUnread} numberOfLines={1} style={styles.rest}>
              {creatorName(named, isMine)}
            </Text>
          )}
          <Facts entry={entry} />
        </View>
        {!isInsider(entry) && title}
        {snippet ? (
          <Text
            type={TextClass.p4}
            isBold={isUnread}
            numberOfLines={isInsider(entry) ? 2 : 1}
            enableParsingData
            style={styles.snippet}
          >
            {snippet}
          </Text>
        ) : null}
        {INBOX_ITEM_SHOW_TAGS && <Tags entry={entry} />}
      </View>
    </>
  );
};

/**
 * `rest` gives a long name or title the space that the facts leave over, so it is cut short and
 * they stay visible. The margin of `atTop` is part of INBOX_ROW_HEIGHT and must change with it.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    centred: { alignSelf: 'center' },
    atTop: { alignSelf: 'flex-start', marginTop: PHOTO_MARGIN },
    texts: { flex: 1, gap: 1 },
    header: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    rest: { flex: 1 },
    facts: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.blue },
    snippet: { color: colors.gray2 },
  });
