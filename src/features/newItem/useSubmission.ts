/*
 * Sends a new message once, from the press to the closing of the composer. The item is found or
 * created first, the message is posted to its chat, and then the composer is left for the case,
 * closed, or released for another try. The draft object is shared with the composer's own cleanup,
 * so its flags must be set before that cleanup is called from here. Errors in posting go through a
 * relay, because the case screen that shows them may load later than they come.
 */
import { type RefObject, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { ITEM_NEW_SUBMIT_INPUT } from '@/base/analyticsEvents';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { CaseWorkspaceValue, OnWorkspaceLoad } from '@/features/prompts/CaseWorkspaceContext';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { getChatUuidsFromItemStructure, Item } from '@/models/item';
import { stripXml } from '@/models/markup/parse';
import { authActions } from '@/runtime/auth/actions';
import type { AppState } from '@/runtime/store/state';
import { hideError, showFailure } from '@/ui/overlay/failures';
import type { Addressing } from './addressing';
import { trackClick } from './analytics';
import { _cleanQueryForTitle, postFirstChatItem } from './firstChatItem';
import { getOrCreateItemWithProgress } from './itemCalls';
import type { Exits } from './useExits';
import type { NewDraft } from './useNewDraft';

type SetErrors = CaseWorkspaceValue['setErrors'];

/** A refusal may come before the workspace that can repair it, by selling Impact for one, is there. */
const createErrorRelay = () => {
  let waiting: Parameters<SetErrors>[0];
  // Until the workspace has loaded, only the latest errors are held back, each call replacing the
  // one before.
  let pass: SetErrors = (errors) => {
    waiting = errors;
  };
  const setErrors: SetErrors = (errors) => pass(errors);
  const onLoad: OnWorkspaceLoad = ({ setChildrenErrors }) => {
    // From here on errors go straight to the workspace, and what was waiting is handed over once.
    pass = setChildrenErrors;
    if (waiting) pass(waiting);
    waiting = undefined;
  };
  return { onLoad, workspace: { setErrors, setPrompt: () => {} } };
};

const WITHOUT_WORKSPACE: CaseWorkspaceValue = { setErrors: showFailure, setPrompt: () => {} };

interface Options {
  addressing: RefObject<Addressing>;
  exits: Exits;
  isSharing: boolean;
  draft: NewDraft;
  /** What stands in the To-field without having been picked. */
  typedTitle(): string | undefined;
}

/** Takes what was written to its item, which is made where there is none, and opens that. */
export const useSubmission = ({ addressing, exits, isSharing, draft, typedTitle }: Options) => {
  const store = useStore<AppState>();
  const { CHAT_ITEM_AUTO_ARCHIVE: autoArchive } = useFeatureFlags();
  const [relay] = useState(createErrorRelay);
  const [isSubmitting, setIsSubmitting] = useState(false);
  // A second press may come before the composer is drawn as disabled.
  const isTaken = useRef(false);
  const workspace = isSharing ? WITHOUT_WORKSPACE : relay.workspace;

  // The ref blocks a second press at once, the state redraws the composer, and the draft's flag
  // makes its `leave` do nothing for as long as the user is logged in.
  const hold = (isHeld: boolean) => {
    isTaken.current = isHeld;
    draft.isOnItsWay = isHeld;
    setIsSubmitting(isHeld);
  };

  const sendToNewItem = async (chatItem: ChatItem) => {
    const { recipients } = addressing.current;
    const query = stripXml({ xmlString: chatItem.message ?? '' });
    // With recipients there is no title. Otherwise a typed one wins, and one of blanks only is
    // trimmed to nothing, so the title is made from the message.
    const title = recipients.length > 0 ? undefined : typedTitle()?.trim() || _cleanQueryForTitle({ query });
    const item = await getOrCreateItemWithProgress(store.dispatch, { recipients, createIfNone: true, title });
    const itemIsrl = Item.isrl(item);
    const [chatUuid] = getChatUuidsFromItemStructure(item);
    // Without an item or a chat nothing is posted, and `submit` takes the undefined for a message
    // that has not arrived.
    if (!itemIsrl || !chatUuid) return undefined;
    // Asked only after the wait, since the user may have gone elsewhere meanwhile; errors then go
    // to the general failure display instead of a workspace that will not open.
    const opensChat = !isSharing && exits.isInFront();
    const { setErrors } = opensChat ? workspace : WITHOUT_WORKSPACE;
    postFirstChatItem({ store, chatUuid, autoArchive, setErrors }, { itemIsrl, chatItem, opensChat });
    return itemIsrl;
  };

  /** `known` is the item that has the message already. */
  const submit = async (chatItem: ChatItem, known?: ISRL) => {
    if (isTaken.current) return;
    hold(true);
    hideError();
    store.dispatch(authActions.registerForPushNotifications());
    trackClick(ITEM_NEW_SUBMIT_INPUT, { newItemCreated: !known });
    const itemIsrl = known ?? (await sendToNewItem(chatItem));
    // Must come before `leave` below, which returns early while this is set.
    draft.isOnItsWay = false;
    draft.hasArrived = Boolean(itemIsrl);
    // If the composer went during the sending, its own `leave` was put off, and is made up for
    // here. Only a failure with the composer still there lifts the hold; after a success it stays,
    // so nothing is sent twice while the screen closes.
    if (!exits.isHere()) draft.leave();
    else if (!itemIsrl) hold(false);
    else if (isSharing || !exits.isInFront()) exits.close();
    else exits.enter(itemIsrl, { onLoad: relay.onLoad });
  };

  return { submit, isSubmitting, workspace };
};
