/*
 * Puts a chat together from its body and its composer, both fed by one session that
 * `useChatSession` makes from the host's props. The composer observes the session's state for what
 * it shows, and its presses go back into the session through `interact`, `unselect`, `pickMedia`
 * or a write to the state. Host callbacks for focus, size and text are handed straight to the
 * input, while a submission passes through the session before the host hears of it. The order of
 * steps within a handler matters, because taking the focus from a row can change what is selected.
 */
import { useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { chatSelectors } from '@/domain/chats/selectors';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import { ChatInput } from '@/features/composer/ChatInput';
import type { ChatInputProps } from '@/features/composer/types';
import { mediaOwnerOf } from '@/features/composer/useDraft';
import { ShareBarOption } from '@/features/sharing/shareBarOptions';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { ChatItemSelection } from '@/models/chatItemSelection';
import type { AppState } from '@/runtime/store/state';
import { useObserved } from '@/ui/hooks/observable';
import { ChatBody } from './ChatBody';
import { pickMedia } from './chatMedia';
import type { ChatViewProps } from './chatViewProps';
import { interact } from './interacting';
import { unselect } from './replyTargets';
import type { ChatSession } from './session';
import { useChatSession } from './useChatSession';

const { CANCEL, REQUEST_EXPERTS, SUBMIT } = ChatItemInteractionType;

/** Ends the writing inside a row, and gives that row. */
const leaveFocusedRow = ({ body }: ChatSession) => {
  // The row is read before the blur, so that the caller gets the one that had the focus. It is
  // undefined where no row had it, or where a custom body leaves `session.body` empty.
  const row = body.current?.getFocusedChatItemRefCurrent();
  body.current?.blurFocusedChatItem();
  return row;
};

/**
 * Made anew at each render of `Composer`, so a handler holds the selection of the render that it
 * came from, and not whatever the state says later.
 */
const composerHandlers = (
  session: ChatSession,
  chatItemsSelected: readonly ChatItemSelection[],
): ChatInputProps => ({
  chatItemsSelected,
  chatRef: session.selfRef,
  chatBodyRef: session.body,
  // Only a result of exactly `false` from `interact` means that the draft has come back; any other
  // result lets the host know of the submission. Without a `submittedChatItem` nothing is sent
  // through `interact`, yet the host is still told.
  onSubmit: (submission) => {
    // First of all: a row that loses the focus gives up what it answers.
    const { submittedChatItem: chatItem } = submission;
    // A question may come late. It still answers what was selected at the press.
    const hasComeBack =
      chatItem && interact(session, { interactionType: SUBMIT, chatItem }, chatItemsSelected) === false;
    const row = leaveFocusedRow(session);
    // Only a placeholder for a response is emptied; the text in any other row stays. The row may
    // have no input at the moment, hence the optional calls.
    if (row?.item.isResponsePlaceholder) row.getInput?.()?.clear();
    // The host would end the draft that has just been given back.
    if (!hasComeBack) session.surroundings.current.host.onChatInputSubmit?.(submission);
  },
  // Here the blur comes first, unlike in `onSubmit`: the argument is worked out before `interact`
  // is called. With no focused row the item is undefined, and the cancelling goes ahead without
  // one.
  onEditCancel: () =>
    interact(session, { interactionType: CANCEL, chatItem: leaveFocusedRow(session)?.item }),
  // `draftSelection()` is asked at the press, and its result replaces the whole selection instead
  // of adding to it.
  onOtherChoices: () => session.state.set({ chatItemsSelected: session.draftSelection() }),
  onCancelSelectedChatItems: ({ chatItems }) => unselect(session, chatItems),
  onShareBarOptionPress: ({ option }) => {
    if (option === ShareBarOption.PUBLISH) interact(session, { interactionType: REQUEST_EXPERTS });
  },
  onImageButtonPress: ({ chatItemContentType }) => pickMedia(session, chatItemContentType),
});

const Composer = ({ session, host }: { session: ChatSession; host: ChatViewProps }) => {
  const { state, input } = session;
  const editingChatItem = useObserved(state, (chat) => chat.editingChatItem);
  const { chatUuid, customDraftUuid } = host;
  // The selected media are looked up by this owner. It is worked out from the chat, the custom
  // draft and the item being edited, so the map below can change when editing starts or ends.
  const owner = mediaOwnerOf({ chatUuid, customDraftUuid, editingChatItem });
  const handlers = composerHandlers(
    session,
    useObserved(state, ({ chatItemsSelected }) => chatItemsSelected),
  );
  // Several hooks are called among the props, so nothing may return before this point or make one
  // of them conditional. `newestMessage` looks at the first row only: if that is no message, it is
  // undefined, even when an older row is one. `autoFocus` falls back to true for null and
  // undefined, but an explicit false is kept.
  return (
    <ChatInput
      {...handlers}
      ref={input}
      hasChatItems={useObserved(state, ({ rows }) => rows.length > 0)}
      newestMessage={useObserved(state, ({ rows: [newest] }) =>
        newest?.contentType === ChatItemContentType_Client.MESSAGE ? newest : undefined,
      )}
      editingChatItem={editingChatItem}
      editingInline={useObserved(state, ({ editingInline }) => editingInline)}
      selectedMediaMap={useSelector((appState: AppState) =>
        chatSelectors.getSelectedMediaMap(appState, owner),
      )}
      chatUuid={chatUuid}
      customDraftUuid={customDraftUuid}
      contextIsrl={host.contextIsrl}
      autoFocus={host.autoFocus ?? true}
      editable={!host.disableChatInput}
      defaultChatItemContentType={host.chatInputDefaultChatItemContentType}
      chatItemContentTypeToggleOverrides={host.chatInputChatItemContentTypeToggleOverrides}
      customInput={host.chatInputCustomInput}
      defaultMessage={host.chatInputDefaultMessage}
      addressee={host.chatInputAddressee}
      selectTextOnFocus={host.chatInputSelectTextOnFocus}
      wrapperStyle={host.chatInputStyle}
      scrollViewContentContainerStyle={host.chatInputScrollViewContentContainerStyle}
      onFocus={host.onInputFocus}
      onSizeChange={host.onChatInputSizeChange}
      onChangeMessage={host.onChatInputMessageChange}
      onChatItemContentTypeChange={host.onChatInputChatItemContentTypeChange}
    />
  );
};

/** One chat: its items as conversations, the newest at the bottom, and below them the composer. */
export const ChatView = ({ ref, style, children, ...host }: ChatViewProps) => {
  const { contextIsrl } = host;
  const session = useChatSession(host);
  const isClosed = useSelector((state: AppState) => itemSettingSelectors.isClosed(state, { contextIsrl }));
  // The parent gets what `selfRef` holds when the handle is set, and it is set again only for
  // another session or ref.
  useImperativeHandle(ref, () => session.selfRef.current, [session]);

  // The key makes React build a new body for another chat, so no local state of the old one is
  // carried over. A closed item loses the whole composer, hooks included, while its body stays.
  return (
    <View style={style}>
      <View style={styles.chat}>
        {host.customChatBody || (
          <ChatBody
            key={session.chatUuid}
            session={session}
            contextIsrl={contextIsrl}
            customDraftChatUuid={host.customDraftUuid}
            noteInteractions={host.noteInteractions}
            keyboardShouldPersistTaps={host.keyboardShouldPersistTaps}
            chatItemIdToHighlight={host.chatItemIdToNavigateTo}
          />
        )}
        {!isClosed && <Composer session={session} host={host} />}
      </View>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ chat: { flexGrow: 1, flexShrink: 1 } });
