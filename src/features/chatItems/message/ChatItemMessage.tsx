/*
 * Puts a message together: the author's photo and header, a content view chosen by the kind of
 * item, then media, actions, instruction buttons and link previews. useAuthor is asked once and
 * its answer serves both photo and header, so the two agree on anonymity and on the profile they
 * open. The content view receives the same props as this component, without the ref. A deleted
 * item keeps its author and its action row, but a notice takes the place of the content, and
 * media, instructions and previews are left out.
 */
import type { ComponentType } from 'react';
import { View } from 'react-native';
import { ClassId } from '@/base/enums';
import { t } from '@/base/strings';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { openProfile } from '@/features/agents/openProfile';
import { type ChatItem, ChatItemType, ChatItemContentType_Client as ContentType } from '@/models/chatItem';
import { CVN_INSTITUTION_USER_AGENT_ISRL, CVN_SYSTEM_USER_AGENT_ISRL } from '@/models/fixedAgents';
import { isrlUtils } from '@/models/isrl';
import { TextEllipsizeMode } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { ActionRow } from '../ActionRow';
import { ChatItemMedia } from '../ChatItemMedia';
import { ChatItemMessageInsight } from '../content/ChatItemMessageInsight';
import { ChatItemMessageItem } from '../content/ChatItemMessageItem';
import { ChatItemMessageQuestion } from '../content/ChatItemMessageQuestion';
import { ChatItemMessageSynthesis } from '../content/ChatItemMessageSynthesis';
import { BodyText } from '../content/ContentCard';
import type { ContentProps } from '../contentProps';
import { itemStyles, sizesOf } from '../itemStyles';
import { LinkPreviews } from '../LinkPreviews';
import { CHAT_ITEM_AGENT_PHOTO_SIZE, CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE } from '../sizes';
import { ChatItemMessageInstructions } from './ChatItemMessageInstructions';
import { MessageHeader } from './MessageHeader';
import { useAuthor } from './useAuthor';

/**
 * Cutting in the middle keeps both the start and the end of a long text in view.
 */
const TRUNCATED = { numberOfLines: 3, ellipsizeMode: TextEllipsizeMode.MIDDLE };

/**
 * Serves plain messages and every kind without a view of its own. An empty or missing message
 * draws nothing, which matters for items that consist of media alone.
 */
const MessageText = ({ item, renderReducedSize, truncateMessage }: ContentProps) => {
  const { muted } = useStyles(itemStyles);
  return item.message ? (
    <BodyText
      isReduced={renderReducedSize}
      {...(truncateMessage && TRUNCATED)}
      style={item.chatItemType === ChatItemType.BOT && muted}
    >
      {item.message}
    </BodyText>
  ) : null;
};

const DeletedText = ({ renderReducedSize }: ContentProps) => (
  <BodyText isReduced={renderReducedSize} style={useStyles(getStyles).deleted}>
    {t('chat_this_message_has_been_deleted')}
  </BodyText>
);

/**
 * A kind that isn't listed falls back to MessageText, so a new kind shows its plain text until it
 * gets an entry here.
 */
const contentViews: Partial<Record<ContentType, ComponentType<ContentProps>>> = {
  ITEM: ChatItemMessageItem,
  INSIGHT: ChatItemMessageInsight,
  QUESTION: ChatItemMessageQuestion,
  SYNTHESIS: ChatItemMessageSynthesis,
};

/** Nobody would read a reply to what a machine or the service itself has answered. */
const takesReplies = ({
  chatItemType = ChatItemType.NORMAL,
  contentType,
  createdByIsrl: author,
}: ChatItem) => {
  // A missing type counts as normal, so only items explicitly marked as something else are turned
  // away here.
  if (chatItemType !== ChatItemType.NORMAL) return false;
  // The author matters for insights only. A question or a message takes replies whoever wrote it.
  if (contentType !== ContentType.INSIGHT) return true;
  // The service answers under two fixed agents. They are compared by identity, apart from the
  // check for the machine class below.
  const isService = [CVN_INSTITUTION_USER_AGENT_ISRL, CVN_SYSTEM_USER_AGENT_ISRL].some((isrl) =>
    isrlUtils.isEqual(isrl, author),
  );
  return author?.classId !== ClassId.MACHINE && !isService;
};

/** Every item but a finding: its author, its content, and what can be done with it. */
export const ChatItemMessage = ({ ref: _nothingIsEditedInPlace, ...props }: ContentProps) => {
  const {
    item,
    facts,
    flags,
    report,
    showMenu,
    renderInlineImageWithName: isInline,
    renderReducedSize: isReduced,
  } = props;
  const styles = useStyles(itemStyles);
  const author = useAuthor(props);
  // The default covers items without a kind, which are treated as plain messages here and in the
  // checks further down.
  const { contentType = ContentType.MESSAGE, deletedAt } = item;
  // Deletion is looked at first, so a deleted question or synthesis never reaches its own view.
  const Content = deletedAt ? DeletedText : (contentViews[contentType] ?? MessageText);

  // Built once and placed in one of two spots: in a column of its own at the left, or within the
  // header line when it is inline. A picture given with the item is used as it is; otherwise
  // AgentPhoto gets the agent alone.
  const photo = (
    <AgentPhoto
      // It remembers a picture that failed, which says nothing about the next author's.
      key={item.createdByImageUrl || isrlUtils.toString(item.createdByIsrl)}
      // The name beside it leads to the same profile.
      aria-hidden
      tabIndex={-1}
      size={
        (isInline ? CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE : CHAT_ITEM_AGENT_PHOTO_SIZE) * sizesOf(isReduced).scale
      }
      {...(item.createdByImageUrl
        ? {
            url: item.createdByImageUrl,
            // For the initials, should the picture fail.
            agentIsrl: author.isAnonymous ? null : item.createdByIsrl,
            showAnonymous: false,
            isPressDisabledOverride: !author.userId,
            // Reached only with a userId, as the press is disabled without one. An anonymous
            // author has none, and so opens no profile.
            onPress: () => openProfile(author.userId, author.name ?? ''),
          }
        : { agentIsrl: item.createdByIsrl, showAnonymous: author.isAnonymous })}
      style={[styles.photo, isInline && !isReduced && { marginTop: 2 }]}
    />
  );

  // With an inline photo the content is indented by the photo's width plus the gap, so that it
  // lines up with the name; a quoted item uses the scaled width. An ITEM gets no media here,
  // whatever it carries. takesReplies limits only the reply button in the action row, not the one
  // in the menu.
  return (
    <View style={styles.columns}>
      {!isInline && photo}
      <View style={styles.main}>
        {props.quotedParent}
        <View style={[styles.header, isReduced && styles.row]}>
          {isInline && photo}
          <MessageHeader {...{ item, facts, report, showMenu, author, isReduced }} />
          {props.menu}
        </View>
        <View
          style={[styles.stack, isInline && (isReduced ? styles.underReducedName : styles.underInlineName)]}
        >
          <Content {...props} />
          {!deletedAt && contentType !== ContentType.ITEM && item.mediaItems?.[0] && (
            <ChatItemMedia
              item={item}
              isCreatedByCurrentUser={facts.isMine && !facts.isClosed}
              onMediaItemPress={props.onImageMessagePress}
              onLongPress={props.menu ? showMenu : undefined}
            />
          )}
          {!isReduced && (
            <ActionRow
              item={item}
              report={report}
              showMenu={showMenu}
              showReply={props.isWritable && takesReplies(item)}
              showToggle={
                flags.CHAT_ITEM_COLLAPSE ||
                contentType === ContentType.QUESTION ||
                contentType === ContentType.SYNTHESIS
              }
            />
          )}
          {!deletedAt && item.instructionMessages?.[0] && <ChatItemMessageInstructions {...props} />}
          {!deletedAt && !isReduced && <LinkPreviews item={item} text={item.message} />}
        </View>
      </View>
    </View>
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  deleted: { fontStyle: 'italic' as const, color: isDark ? colors.white : colors.placeholder },
});
