import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { truncate } from '@/base/text';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored, isThread } from '@/domain/chats/threads';
import { setMediaMap } from '@/domain/media/actions';
import { targetIn } from '@/features/composer/questionContext';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import type { ChatItemSelection } from '@/models/chatItemSelection';
import { stripXml } from '@/models/markup/parse';
import { showError, showFailure, showWarning } from '@/ui/overlay/failures';
import { creation, type Sender, sendAgain } from './creation';
import { resolveTarget, setReplyTarget } from './replyTargets';
import { keepInView, scrollToItem } from './scrolling';
import type { ChatSession } from './session';
import { goneText, hasGone } from './treeQueries';

export const failureCallbackToast = ({ errors }: { errors: ServiceError[] }) => showFailure(errors);

/** Longer messages are recognised by their beginning. */
const MAX_QUOTE = 80;

const tellUnsent = ({ message }: ChatItem) =>
  showWarning(t('chat_message_unsent'), truncate(stripXml({ xmlString: message ?? '' }), MAX_QUOTE));

const senderOf = ({ store, chatUuid, surroundings, body, tree }: ChatSession, item: ChatItem): Sender => ({
  store,
  chatUuid,
  autoArchive: surroundings.current.flags.CHAT_ITEM_AUTO_ARCHIVE,
  setErrors: (errors) => {
    const { clientGeneratedId } = item;
    // Whoever has deleted it on its way has nothing to repair or to miss.
    if (chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId })?.deletedAt) return;
    surroundings.current.workspace.setErrors(errors);
    // Whoever has left the chat, or written on, does not see the mark at the message.
    if (!body.current?.isItemIndexViewable(tree.indexOf(tree.find(item)))) tellUnsent(item);
  },
});

export const resend = (session: ChatSession, item: ChatItem) => {
  const { parent } = session.tree.find(item) ?? {};
  const sibling = isThread(parent?.item)
    ? parent?.children.findLast((child) => isStored(child.item))
    : undefined;
  sendAgain(senderOf(session, item), {
    resendChatItem: item,
    siblingChatItem: sibling?.item,
    parentChatItem: parent?.item,
  });
};

const requestFor = (
  session: ChatSession,
  newChatItem: ChatItem,
  answered: { siblingChatItem?: ChatItem; parentChatItem?: ChatItem },
) => {
  const request = creation(senderOf(session, newChatItem), { resendChatItem: newChatItem, ...answered });
  const failureCallback: typeof request.failureCallback = (failure) => {
    // The next message would answer one that nobody else can see.
    if (targetIn(session.state.get().chatItemsSelected) === newChatItem.clientGeneratedId)
      setReplyTarget(session, undefined);
    request.failureCallback(failure);
  };
  return { ...request, ...answered, newChatItem, failureCallback };
};

const sendPlain = (session: ChatSession, item: ChatItem, parentChatItem?: ChatItem) =>
  session.store.dispatch(chatActions.createNewChatItem(requestFor(session, item, { parentChatItem })));

const sendThreaded = (
  session: ChatSession,
  item: ChatItem,
  siblingChatItem: ChatItem,
  selectedThen: readonly ChatItemSelection[],
) => {
  const { state, store } = session;
  const request = requestFor(session, item, { siblingChatItem });
  const isMessage = item.contentType === ChatItemContentType_Client.MESSAGE;
  // Whoever had to wait for this may be answering something else by now, or asking more about the same.
  const hasMore = !isMessage && session.isWriting();
  if (!hasMore && targetIn(state.get().chatItemsSelected) === targetIn(selectedThen)) {
    state.set({ chatItemsSelected: [] });
    if (isMessage) setReplyTarget(session, item);
  }
  store.dispatch(chatActions.createThreadedChatItem(request));
};

/** The composer has let go of the message already. What is edited there meanwhile keeps its place. */
const giveBack = (
  { store, draftKey, input, state }: ChatSession,
  { message, media, contentType }: ChatItem,
) => {
  const before = store.getState();
  const draft = { chatUuid: draftKey };
  const text = [message, chatSelectors.draftMessage(before, draft)].filter(Boolean).join('\n');
  if (media) {
    const attached = chatSelectors.getSelectedMediaMap(before, draftKey);
    store.dispatch(setMediaMap({ ...media, ...attached }, draftKey));
  }
  const choices = chatSelectors.draftChoices(before, draft);
  store.dispatch(
    chatActions.updateDraft({ ...draft, message: text, chatItemContentType: contentType, choices }),
  );
  if (!state.get().editingChatItem) {
    if (contentType) input.current?.setChatItemContentType(contentType);
    input.current?.setMessage(text);
  }
};

export const tellGone = ({ tree }: ChatSession, item: ChatItem) =>
  showError(goneText(tree, item), t('chat_text_not_sent'));

/**
 * Saves an edit or sends a new item. Gives false, and calls no `onDone`, when it went back to the composer for want of
 * its target.
 */
export const submit = (
  session: ChatSession,
  item: ChatItem,
  onDone: () => void,
  selected = session.state.get().chatItemsSelected,
) => {
  const { store, chatUuid, state, body, input, tree } = session;
  const { editingInline, editingChatItem } = state.get();
  // Not when it is sent: on a slow line, another edit may have begun by then. So it may before a question comes.
  if (isStored(item) || editingInline) {
    const ofDraft = editingChatItem && { chatItemsSelected: session.draftSelection() };
    state.set({ editingChatItem: null, editingInline: false, ...ofDraft });
  }
  const finish = () => {
    scrollToItem(session, item);
    onDone();
    return true;
  };

  if (isStored(item)) {
    if (editingInline) body.current?.blurFocusedChatItem();
    else input.current?.blur();
    const { id: itemId, message, media, instructionMessages } = item;
    // Deleted or archived by somebody else, or by its author on another device.
    if (tree.find(item)?.item.deletedAt || hasGone(tree, item)) {
      giveBack(session, item);
      tellGone(session, item);
      return false;
    }
    const data = { message, media, instructionMessages };
    // The service's answer gives the item a new time, and with it a place at the end.
    const alwaysCallback = keepInView(session, item);
    store.dispatch(
      chatActions.updateChatItem({
        chatUuid,
        itemId,
        data,
        seen: editingChatItem?.id === itemId ? editingChatItem : undefined,
        failureCallback: failureCallbackToast,
        alwaysCallback,
      }),
    );
    return finish();
  }

  const { sibling, parent } = resolveTarget(session, selected);
  const target = sibling ?? parent;
  if (target && hasGone(tree, target)) {
    // Whoever had to wait for this may be answering something else by now.
    const isStillMeant = targetIn(state.get().chatItemsSelected) === targetIn(selected);
    giveBack(session, item);
    // What else it refers to comes back with it.
    if (isStillMeant)
      state.set({ chatItemsSelected: selected.filter((entry) => !hasGone(tree, entry.item)) });
    tellGone(session, target);
    return false;
  }
  if (sibling) sendThreaded(session, item, sibling, selected);
  else sendPlain(session, item, parent);
  return finish();
};
