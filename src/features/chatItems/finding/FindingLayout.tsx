/*
 * Lays out a finding in the chat whether it is being read or edited. The caller hands over title
 * and body as ready nodes, so nothing here depends on which of the two it is; only isUnsaved
 * shows, as a warning beside the save time. Facts, flags and the report callback travel on to the
 * media and the action row. renderReducedSize is read as isReduced: it picks the text classes and
 * the scale through sizesOf, and drops the action row.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { t } from '@/base/strings';
import { type ChatItem, ChatItemStatus, isUnderWay } from '@/models/chatItem';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ActionRow } from '../ActionRow';
import { ChatItemMedia } from '../ChatItemMedia';
import type { ContentProps } from '../contentProps';
import { itemStyles, sizesOf } from '../itemStyles';
import { CHAT_ITEM_AGENT_PHOTO_SIZE } from '../sizes';
import { Waiting } from '../Waiting';

const SaveTime = ({
  item,
  isUnsaved,
  isReduced,
}: {
  item: ChatItem;
  isUnsaved: boolean;
  isReduced?: boolean;
}) => {
  const { red } = useTheme().colors;
  const { muted } = useStyles(itemStyles);
  const { small } = sizesOf(isReduced);
  // The hook has to run before the early return below, since React needs the same hooks in the
  // same order on every render. An item that was never edited shows when it was created, and one
  // with neither date gives an empty text instead of the word "undefined".
  const time = useTimeText(() => (item.editedAt ?? item.createdAt)?.getPrettyTimeStringRelative()) ?? '';
  if (isUnderWay(item)) return <Waiting type={small}>{t('sending')}</Waiting>;
  return (
    <Text type={small} style={muted}>
      {`${t('last').toUpperCase()} ${t('saved').toUpperCase()}: ${time}`}
      {isUnsaved && (
        <Text type={small} style={{ color: red }}>{` [${t('unsaved_changes').toUpperCase()}]`}</Text>
      )}
    </Text>
  );
};

interface Props extends Omit<ContentProps, 'ref'> {
  title: ReactNode;
  body: ReactNode;
  isUnsaved: boolean;
}

/** A finding's badge, save time, media and actions, around its title and body as texts or as fields. */
export const FindingLayout = ({
  item,
  facts,
  flags,
  report,
  title,
  body,
  isUnsaved,
  renderReducedSize: isReduced,
  ...props
}: Props) => {
  const { primaryIconInverse } = useTheme().colors;
  const styles = useStyles(itemStyles);
  const { badge } = useStyles(getStyles);
  const { scale } = sizesOf(isReduced);
  // At full size the scale is 1, so the badge is as wide as an author's photo and its icon
  // measures 14 with a stroke of 2. A quoted finding multiplies all three by the same factor,
  // which keeps their proportions.
  const size = CHAT_ITEM_AGENT_PHOTO_SIZE * scale;
  // A deleted finding loses its media but keeps title, body and actions. Media counts as the
  // user's own only while the case is open, and a long press on it opens the menu only where a
  // menu was passed in.
  return (
    <View style={styles.columns}>
      <View style={[badge, { width: size, height: size }]}>
        <Icon type={IconType.NOTE} iconSize={14 * scale} strokeWidth={2 * scale} color={primaryIconInverse} />
      </View>
      <View style={[styles.main, styles.stack]}>
        <View>
          <View style={styles.header}>
            <View style={styles.main}>{title}</View>
            {props.menu}
          </View>
          <SaveTime item={item} isUnsaved={isUnsaved} isReduced={isReduced} />
        </View>
        {body}
        {!item.deletedAt && (
          <ChatItemMedia
            item={item}
            isCreatedByCurrentUser={facts.isMine && !facts.isClosed}
            onMediaItemPress={props.onImageMessagePress}
            onLongPress={props.menu ? props.showMenu : undefined}
          />
        )}
        {!isReduced && (
          <ActionRow
            item={item}
            report={report}
            showMenu={props.showMenu}
            showReply={props.isWritable}
            showResend={facts.isMine && item.status === ChatItemStatus.FAILED}
            showToggle={flags.CHAT_ITEM_COLLAPSE}
          />
        )}
      </View>
    </View>
  );
};

/**
 * The radius is half of the full size and isn't scaled. A smaller badge then has a radius above
 * half its side, which is still drawn as a circle.
 */
const getStyles = ({ colors }: Theme) => ({
  badge: {
    ...commonStyles.containerNoFlex,
    borderRadius: CHAT_ITEM_AGENT_PHOTO_SIZE / 2,
    backgroundColor: colors.primaryBackgroundInverse,
  },
});
