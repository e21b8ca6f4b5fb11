/*
 * Carries out what a user does to a chat item. A submission takes its own path through submit, and
 * everything else is looked up in a table of rules keyed by interaction type. The rules change the
 * session's state, dispatch to the store or start a conversion, and then the host is told and the
 * click is tracked. Replying, editing and cancelling share the session's state: an edited item and
 * a selection of items to answer replace one another, and the draft's own selection is brought
 * back when an edit ends.
 */
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import * as objects from '@/base/analyticsEvents';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { isThread } from '@/domain/chats/threads';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import { isReply, targetIn } from '@/features/composer/questionContext';
import { shareItem } from '@/features/sharing/shareItem';
import { SHARE_PARAMS } from '@/features/sharing/shareLinks';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { type ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import { showError, showSuccess } from '@/ui/overlay/failures';
import type { Interaction } from './chatViewProps';
import { turnIntoFinding, turnIntoItem } from './conversions';
import { requestExperts } from './requestExperts';
import { bringToTop } from './scrolling';
import type { ChatSession } from './session';
import { failureCallbackToast, resend, submit, tellGone } from './submitting';
import { hasGone, ofSameQuestion, questionAndSynthesisOf, threadSiblingsOf } from './treeQueries';

type Act = (session: ChatSession, item: ChatItem) => unknown;

const { QUESTION, SYNTHESIS } = ChatItemContentType_Client;
const { REPLY_AUTO, REPLY_NESTED, REPLY_THREADED } = ChatItemSelectionReason;
/**
 * Spread first in a state change, so that the fields named after it win. It ends both kinds of
 * editing and drops the selection, which keeps a new mode from mixing with the previous one.
 */
const IDLE = { editingChatItem: null, editingInline: false, chatItemsSelected: [] };

/**
 * The composer is looked up when the timer fires, after the current handler has finished, and may
 * be absent by then, as in a closed case.
 */
const focusComposer = ({ input }: ChatSession) => setTimeout(() => input.current?.focus());

/** The keyboard is about to take its share of the screen. */
const scrollAfterKeyboard = (session: ChatSession, item?: ChatItem) =>
  setTimeout(() => bringToTop(session, item), session.surroundings.current.keyboardAnimationDuration);

/** The half-written message takes its place again, with what it refers to. */
const reset = ({ state, draftSelection }: ChatSession) =>
  state.set({ ...IDLE, chatItemsSelected: draftSelection() });

/** Whoever chooses the same message once more has seen to the context of their question already. */
const targeting = (
  { state, draftSelection }: ChatSession,
  item: ChatItem,
  reason: ChatItemSelectionReason,
): readonly ChatItemSelection[] => {
  // During an edit the selection in the state belongs to the edit, so the draft's own selection is
  // what the new choice is compared with.
  const { editingChatItem, chatItemsSelected } = state.get();
  const before = editingChatItem ? draftSelection() : chatItemsSelected;
  const isSame = targetIn(before) === item.clientGeneratedId;
  // The chosen item always comes first. With A chosen and C as context, choosing A again gives A
  // and C, with the new reason; choosing B gives B alone. The old reply entry is filtered out, so
  // there is never more than one target.
  return [{ item, reason, isChosen: true }, ...(isSame ? before.filter((entry) => !isReply(entry)) : [])];
};

const replying =
  (reason: ChatItemSelectionReason): Act =>
  (session, item) => {
    session.state.set({ ...IDLE, chatItemsSelected: targeting(session, item, reason) });
    focusComposer(session);
    scrollAfterKeyboard(session, item);
  };

/** Gives whether the answer is written in the composer, and not in the list. */
const continueThread = (session: ChatSession, item: ChatItem) => {
  session.state.set({
    editingChatItem: null,
    chatItemsSelected: targeting(session, item, REPLY_THREADED),
  });
  // With inline editing the answer is written in the list, so the composer must not take the
  // focus.
  const usesComposer = !session.surroundings.current.flags.CHAT_ITEM_INLINE_EDITING;
  if (usesComposer) focusComposer(session);
  return usesComposer;
};

const archive: Act = ({ store, chatUuid }, chatItem) =>
  store.dispatch(chatActions.archiveChatItem({ chatUuid, chatItem, failureCallback: failureCallbackToast }));

const revert: Act = (session, item) =>
  session.store.dispatch(
    chatActions.revertChatItem({
      chatUuid: session.chatUuid,
      itemId: item.id ?? 0,
      // Checked when the answer arrives, because the item may have left the tree by then; a
      // message of success would then point at nothing.
      successCallback: () =>
        hasGone(session.tree, item)
          ? tellGone(session, item)
          : showSuccess(t('reverted_to_original_message')),
      failureCallback: failureCallbackToast,
    }),
  );

/**
 * Acts on the parent, since the thread and not the pressed item is what goes. If the parent is
 * missing or no thread, nothing is archived: the ids are reported and the user sees an error.
 */
const archiveThread: Act = (session, { id, chatUuid, parent }) => {
  if (parent && isThread(parent)) return archive(session, parent);
  captureException(
    new Error('Attempting to archive thread for chat item, but parent item is not a thread.'),
    {
      chatItem: { id, chatUuid, parentId: parent?.id },
    },
  );
  showError(t('chat_archive_thread_error_title'), t('chat_archive_thread_error_desc'));
};

const share: Act = ({ store, surroundings, ofCase }, item) =>
  surroundings.current.getItemShareUrl({
    params: { [SHARE_PARAMS.CHAT_ITEM_ID]: item.id },
    // The sheet can open only once the link is there. The case and its hash are read at that
    // moment, not at the press.
    successCallback: ({ url }) =>
      shareItem({
        ...ofCase(),
        itemHash: hashForTopLevelItem(store.getState(), ofCase()),
        itemUrl: url,
        source: objects.CHAT_MESSAGE_SHARE,
        useHumanReadableUrl: false,
        onlyShareUrl: true,
        useInternalShare: surroundings.current.flags.INTERNAL_SHARE,
      }),
  });

const askFollowUp: Act = (session, item) => {
  // A follow-up is best attached to the synthesis of the same question. An item that is one is
  // taken itself; otherwise the last matching sibling is, and where none exists the thread
  // continues from the item.
  const synthesis =
    item.contentType === SYNTHESIS
      ? item
      : threadSiblingsOf(session.tree.find(item)).findLast(ofSameQuestion(SYNTHESIS, item))?.data;
  // The thread may hang on the synthesis, but the list scrolls to the item that was pressed. With
  // inline editing there is no scrolling here.
  if (continueThread(session, synthesis ?? item)) bringToTop(session, item);
  // Within the press: a quick "Send" would go to the colleagues, or to the AIs without what it is about.
  session.input.current?.putEditAside();
  session.input.current?.setChatItemContentType(QUESTION);
};

interface Rule {
  /**
   * Runs only if the interaction brings an item, so the functions used here need no check for a
   * missing one.
   */
  act?: Act;
  /** In place of `act`, for what may come without an item. */
  actAlways?: (session: ChatSession, item?: ChatItem) => unknown;
  analyticsObject?: string;
}

/** What has no rule is the host's business alone. */
const RULES: Partial<Record<ChatItemInteractionType, Rule>> = {
  CANCEL: { actAlways: reset, analyticsObject: objects.CHAT_MESSAGE_CANCEL },
  REPORT: { actAlways: reset, analyticsObject: objects.CHAT_MESSAGE_REPORT },
  EDIT: {
    // The text to edit comes from asEdited on the store's state, not straight from the pressed
    // row. The selection is emptied, as an edit answers nothing.
    act: (session, item) => {
      const { store, chatUuid } = session;
      const editingChatItem = chatSelectors.asEdited(store.getState(), { chatUuid }, item);
      session.state.set({ ...IDLE, editingChatItem });
      focusComposer(session);
    },
    analyticsObject: objects.CHAT_MESSAGE_EDIT,
  },
  EDIT_INLINE: {
    actAlways: ({ state }) => state.set({ ...IDLE, editingInline: true }),
    analyticsObject: objects.CHAT_MESSAGE_EDIT_INLINE,
  },
  REPLY_AUTO: { act: replying(REPLY_AUTO) },
  REPLY_NESTED: { act: replying(REPLY_NESTED), analyticsObject: objects.CHAT_MESSAGE_REPLY },
  REPLY_THREADED: {
    act: (session, item) => {
      // A placeholder for a response cannot be answered itself, so the thread continues from the
      // item it responds to. The scrolling below still goes to the pressed row.
      continueThread(session, (item.isResponsePlaceholder && item.responseTo) || item);
      scrollAfterKeyboard(session, item);
    },
    analyticsObject: objects.CHAT_MESSAGE_REPLY_THREADED,
  },
  RESEND: { act: resend, analyticsObject: objects.CHAT_MESSAGE_RESEND },
  REVERT: { act: revert },
  ARCHIVE: { act: archive, analyticsObject: objects.CHAT_MESSAGE_ARCHIVE },
  ARCHIVE_THREAD: { act: archiveThread, analyticsObject: objects.CHAT_MESSAGE_ARCHIVE_THREAD },
  DELETE: {
    act: ({ store, chatUuid }, chatItem) =>
      store.dispatch(
        chatActions.deleteChatItem({ chatUuid, chatItem, failureCallback: failureCallbackToast }),
      ),
    analyticsObject: objects.CHAT_MESSAGE_DELETE,
  },
  SHARE: { act: share },
  TURN_INTO_ITEM: { act: turnIntoItem, analyticsObject: objects.CHAT_MESSAGE_TURN_INTO_ITEM },
  TURN_INTO_FINDING: { act: turnIntoFinding, analyticsObject: objects.CHAT_MESSAGE_TURN_INTO_FINDING },
  ASK_FOLLOW_UP: { act: askFollowUp, analyticsObject: objects.CHAT_MESSAGE_ASK_FOLLOW_UP },
  JUMP_TO_SYNTHESIS: {
    // Without a synthesis the item is undefined, which scrollAfterKeyboard accepts.
    act: (session, item) =>
      scrollAfterKeyboard(session, questionAndSynthesisOf(session.tree, item).synthesisChatItemNode?.item),
    analyticsObject: objects.CHAT_MESSAGE_JUMP_TO_SYNTHESIS,
  },
  REQUEST_EXPERTS: { actAlways: requestExperts },
};

/**
 * The host is told even where there is no analytics name; only the tracking depends on it.
 */
const passOn = (session: ChatSession, interaction: Interaction, analyticsObject?: string, more?: object) => {
  session.surroundings.current.host.onChatItemInteraction?.(interaction);
  const properties = { chat_uuid: session.chatUuid, chat_item_id: interaction.chatItem?.id, ...more };
  if (analyticsObject) track(analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, properties);
};

const onSubmit = (
  session: ChatSession,
  interaction: Interaction,
  selected?: readonly ChatItemSelection[],
) => {
  const { chatItem } = interaction;
  // Handed to submit as a callback, so that submit decides when the host hears of the message. An
  // id on the item means that it existed before, which is why it counts as edited.
  const tell = () =>
    passOn(session, interaction, objects.CHAT_MESSAGE_SUBMIT, {
      was_editing: Boolean(chatItem?.id),
      has_media: Object.keys(chatItem?.media ?? {}).length > 0,
      chat_item_type: chatItem?.chatItemType,
      content_type: chatItem?.contentType,
    });
  // Without a chat id there is nowhere to send to, so the host alone receives the item, at once.
  // Otherwise the result of submit is passed through, which is how false reaches the caller of
  // interact.
  if (session.chatUuid && chatItem) return submit(session, chatItem, tell, selected);
  tell();
};

/**
 * Whatever a user does to an item ends here. The chat does its part, and then tells its host. Gives false for what went
 * back to the composer.
 */
export const interact = (
  session: ChatSession,
  interaction: Interaction,
  selected?: readonly ChatItemSelection[],
) => {
  const { interactionType, chatItem } = interaction;
  if (interactionType === ChatItemInteractionType.SUBMIT) return onSubmit(session, interaction, selected);
  const rule = RULES[interactionType];
  rule?.actAlways?.(session, chatItem);
  // Both kinds of action start before the host is told, but what they do later, such as a service
  // call or a timer, is not waited for.
  if (chatItem) rule?.act?.(session, chatItem);
  passOn(session, interaction, rule?.analyticsObject);
};
