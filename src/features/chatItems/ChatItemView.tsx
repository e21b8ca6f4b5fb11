/*
 * Puts a chat item together: works out what the user may do with it, picks the view for its
 * content, and wraps that in the long press and the swipe. Everything the user does inside comes
 * back through one report function, which handles copying here and passes the rest to the host.
 * The content's ref and the swipe row's ref are joined into a single handle for the parent. A
 * quoted parent is drawn by the same component, with its menu, press and swipe turned off.
 */
import { type ComponentType, type RefObject, useImperativeHandle, useRef } from 'react';
import { LayoutAnimation } from 'react-native';
import { copyTextToClipboard } from '@/base/platform';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { copyAndTell } from '@/features/sharing/offer';
import { type ChatItem, ChatItemContentType_Client, ChatItemStatus } from '@/models/chatItem';
import { stripXml } from '@/models/markup/parse';
import { QuestionSynthesis } from '@/models/synthesis';
import { useChangeEffect } from '@/ui/hooks/refs';
import type { SwipeActionRowHandle } from '@/ui/list/SwipeActionRow';
import { ChatItemResponse } from './ChatItemResponse';
import type { ChatItemViewHandle, ChatItemViewProps } from './chatItemProps';
import type { ContentProps, InlineHandle, Report } from './contentProps';
import { ChatItemFinding } from './finding/ChatItemFinding';
import { ItemPress } from './ItemPress';
import { ChatItemInteractionType } from './interactions';
import { ChatItemMenu } from './menu/ChatItemMenu';
import { capabilitiesOf } from './menu/capabilities';
import { showItemMenu } from './menu/showItemMenu';
import { ChatItemMessage } from './message/ChatItemMessage';
import { findQuoted, QuotedParent } from './QuotedParent';
import { SwipeToReply } from './SwipeToReply';
import { useItemFacts } from './useItemFacts';

const isFinding = ({ contentType }: ChatItem) => contentType === ChatItemContentType_Client.FINDING;

/**
 * The placeholder is tested first, so it shows the invitation to answer whatever its contentType
 * says.
 */
const viewOf = (item: ChatItem): ComponentType<ContentProps> => {
  if (item.isResponsePlaceholder) return ChatItemResponse;
  return isFinding(item) ? ChatItemFinding : ChatItemMessage;
};

const copy = (item: ChatItem, draft?: string) => {
  // Only a missing draft falls back to the saved message; a field that was emptied counts as a
  // draft and yields no text.
  const message = draft ?? item.message ?? '';
  const isSynthesis = item.contentType === ChatItemContentType_Client.SYNTHESIS;
  const text = isSynthesis ? QuestionSynthesis.getPlaintext(message) : stripXml({ xmlString: message });
  // A finding is copied without the notice, even when its text is empty. For other items an empty
  // text leaves the clipboard as it is.
  if (isFinding(item)) copyTextToClipboard(text);
  else if (text) copyAndTell(text, t('text_copied_to_clipboard'));
};

const createHandle = (
  item: ChatItem,
  showMenu: () => void,
  content: RefObject<InlineHandle | null>,
  swipeRow: RefObject<SwipeActionRowHandle | null>,
): ChatItemViewHandle => ({
  item,
  showMenu,
  // A getter, so the media are read from the content at the time of asking; a plain value would
  // stay as it was when the handle was made.
  get media() {
    return content.current?.media;
  },
  setMedia: (media) => content.current?.setMedia?.(media),
  getInput: () => content.current?.getInput?.() ?? null,
  cancel: () => swipeRow.current?.cancel(),
});

/** A chat item, wherever one is shown: as a row, quoted above an answer, or above the composer. */
export const ChatItemView = ({ ref, ...props }: ChatItemViewProps) => {
  const {
    item,
    contextIsrl,
    chatUuid,
    chatRef,
    chatInputRef,
    enablePress = true,
    swipeable = true,
    showMenuItems = true,
  } = props;
  const flags = useFeatureFlags({ contextIsrl });
  const facts = useItemFacts(item, contextIsrl);
  const content = useRef<InlineHandle>(null);
  const swipeRow = useRef<SwipeActionRowHandle>(null);

  // Taking part and writing are kept apart: in a closed chat a participant still has mayAct, and
  // with it the long press, but isWritable is false and the swipe is off.
  const takesPart = facts.mayComment || Boolean(props.customDraftChatUuid);
  const isWritable = takesPart && !facts.isClosed;
  // Whoever may write no more can still take back what failed.
  const mayAct = takesPart || item.status === ChatItemStatus.FAILED;
  // Either false or the item's capabilities. isClosed is replaced here, so that someone who may
  // not comment gets the same limits as in a closed chat: with mayComment false, no draft key and
  // a failed item, mayAct is true but isClosed is passed as true.
  const can =
    mayAct &&
    showMenuItems &&
    !item.isResponsePlaceholder &&
    capabilitiesOf(item, { ...facts, isClosed: !isWritable }, flags, props.noteInteractions);

  const report: Report = (interactionType) => {
    // The text in an open inline field wins over the saved one, so what is copied is what the user
    // sees. The host isn't told of a copy.
    if (interactionType === ChatItemInteractionType.COPY) copy(item, content.current?.getInput?.()?.message);
    else props.onInteraction?.({ interactionType, chatItem: item });
  };
  const showMenu = () => {
    if (can) showItemMenu(can, { item, contextIsrl, report });
  };

  // Without dependencies the handle is made anew after each render, so its showMenu never works
  // with an old item or old rights.
  useImperativeHandle(ref, () => createHandle(item, showMenu, content, swipeRow));
  useChangeEffect(item, () => {
    if (IS_PLATFORM_IOS) LayoutAnimation.easeInEaseOut();
  });

  // The quoted view below isn't given showParent, so quoting ends after one level however deep the
  // chat is.
  const quoted = props.showParent ? findQuoted(item) : undefined;
  const Content = viewOf(item);
  return (
    <SwipeToReply
      rowRef={swipeRow}
      disabled={!flags.CHAT_ITEM_SWIPE_REPLY || !isWritable || !swipeable}
      isLastOfThread={item.isLastThreadSibling}
      isTight={props.renderInlineImageWithName}
      onSwipeStart={props.onSwipeStart}
      report={report}
    >
      <ItemPress
        disabled={!mayAct || !enablePress}
        onLongPress={() => {
          // The host's handler runs after the menu was asked for, and also when there are no
          // capabilities and no menu opens.
          showMenu();
          props.onLongPress?.();
        }}
      >
        <Content
          {...props}
          {...{ facts, flags, report, isWritable, showMenu }}
          ref={content}
          menu={can && <ChatItemMenu {...{ item, can, flags, report, showMenu }} />}
          quotedParent={
            quoted && (
              <QuotedParent>
                <ChatItemView
                  {...{ contextIsrl, chatUuid, chatRef, chatInputRef }}
                  item={quoted}
                  showMenuItems={false}
                  enablePress={false}
                  swipeable={false}
                  renderInlineImageWithName
                  renderReducedSize
                  truncateMessage
                />
              </QuotedParent>
            )
          }
        />
      </ItemPress>
    </SwipeToReply>
  );
};
