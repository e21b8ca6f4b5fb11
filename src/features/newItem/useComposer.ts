/*
 * Holds the text of the message being written and steers the chat view's input through a ref.
 * Typing comes in by `onMessageChange`, while a new mode, shared text or a cleared search is
 * pushed into the input from here. Shared text and files join the current draft, or a fresh one if
 * this draft is already on its way. Leaving goes through `confirmExit`, which asks first if there
 * is something to lose.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { createUuid } from '@/base/device/uuid';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { NEW_MESSAGE_PREFIX } from '@/domain/chats/state';
import { uploadMedia } from '@/domain/media/upload';
import type { ChatViewHandle } from '@/features/chat/chatViewProps';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { stripXml } from '@/models/markup/parse';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { showFailure } from '@/ui/overlay/failures';
import type { NewItemParams } from './newItemRoute';
import type { NewDraft } from './useNewDraft';

const { MESSAGE, SEARCH } = ChatItemContentType_Client;

/** The composer's text, its draft, and what the screen does to it from outside. */
export const useComposer = (
  params: NewItemParams,
  draft: NewDraft,
  contentType?: ChatItemContentType_Client,
) => {
  const chat = useRef<ChatViewHandle>(null);
  const [message, setMessage] = useState(draft.message);
  // The selector gives a boolean, so the number of files can change without a render as long as
  // some remain.
  const hasFiles = useSelector(
    (state: AppState) => Object.keys(chatSelectors.getSelectedMediaMap(state, draft.uuid)).length > 0,
  );
  const isEmpty = !message && !hasFiles;
  const { keyboardAnimationDuration } = useIsKeyboardShowing();
  const { dispatch } = useStore();
  // Read anew at each call, because the ref is null until the chat view has mounted. Until then
  // the calls made through it do nothing.
  const input = () => chat.current?.getChatInput();
  const focus = () => input()?.focus();

  useChangeEffect(contentType, () => contentType && input()?.setChatItemContentType(contentType));
  /** What is shared while a message is on its way is none of it, and waits for the next composer. */
  const keepForNext = (text: string) => {
    // A new id for each call keeps one shared text from overwriting another. It is returned so
    // that a file can be attached to the same draft.
    const chatUuid = NEW_MESSAGE_PREFIX + createUuid();
    dispatch(chatActions.updateDraft({ chatUuid, message: text, chatItemContentType: MESSAGE }));
    return chatUuid;
  };
  // Another app may share something while a message is being written.
  useChangeEffect(params.defaultInputText, () => {
    const shared = params.defaultInputText;
    if (!shared) return;
    // With "Hello" already written, a shared "World" makes two lines; an empty message takes the
    // shared text alone.
    if (!draft.isOnItsWay) input()?.setMessage(message ? `${message}\n${shared}` : shared);
    // A file takes it along.
    else if (!params.sharedFile) keepForNext(shared);
  });
  const { sharedFile } = params;
  // An effect event sees the current draft and text without being a dependency. The upload below
  // thus starts again only for another `sharedFile`, not with each change of the text.
  const ownerOfShared = useEffectEvent(() =>
    draft.isOnItsWay ? keepForNext(params.defaultInputText ?? '') : draft.uuid,
  );
  useEffect(() => {
    // The composer shows how the upload goes, and whether it fails.
    if (sharedFile)
      uploadMedia({
        ...sharedFile,
        forChat: ownerOfShared(),
        updateInStore: true,
        // This tells the user of the failure. The `catch` after it just keeps the rejected promise
        // from counting as unhandled.
        failureCallback: ({ errors }) => showFailure(errors),
      }).catch(() => undefined);
  }, [sharedFile]);

  const offerModes = useEffectEvent(() => {
    if (!params.chatInputDefaultShowTooltip) return undefined;
    // Waits three times the length of the keyboard animation, so 250 ms would make 750. The timer
    // is returned so that unmounting can cancel it.
    return setTimeout(() => {
      // The toolbar is there only while the composer is in use.
      focus();
      // A later task gives the toolbar time to appear after the focus, before its tooltip is
      // opened.
      setTimeout(() =>
        input()?.toolbarRef.current?.toggleChatItemContentTypeSelectorTooltip({ toggled: true }),
      );
    }, 3 * keyboardAnimationDuration);
  });
  useEffect(() => {
    const timer = offerModes();
    // `timer` is undefined if no modes were offered, which `clearTimeout` accepts.
    return () => clearTimeout(timer);
  }, []);

  const confirmExit = (exit: () => void) => {
    const giveUp = () => {
      // Set before the exit runs, so that whatever the exit sets off already finds the draft given
      // up.
      draft.isGivenUp = true;
      exit();
    };
    // With neither text nor files there is nothing to discard, so no question is asked.
    if (isEmpty) return giveUp();
    const button = (title: string, type: ButtonClass, then: () => void) => ({
      title,
      type,
      onPress: () => {
        // The alert is dismissed before the chosen step runs. Cancelling also puts off the focus
        // to a later task, so that it comes after the dismissal.
        CvnAlertModal.dismiss();
        then();
      },
    });
    input()?.blur();
    CvnAlertModal.alert('Are you sure you want to exit?', 'Your current message will be discarded.', [
      button(t('cancel'), ButtonClass.secondary, () => setTimeout(focus)),
      button(t('okay'), ButtonClass.primary, giveUp),
    ]);
  };

  return {
    chat,
    isEmpty,
    query: stripXml({ xmlString: message }),
    onMessageChange: (change: { message: string }) => setMessage(change.message),
    focus,
    confirmExit,
    showSpinner: (shows: boolean) => input()?.toolbarRef.current?.setShowSubmitButtonSpinner(shows),
    /** The words that found somebody are not the message to them. */
    dropSearchText: () => {
      // In any other mode the text is the message itself and has to stay.
      if (contentType !== SEARCH) return;
      input()?.setMessage('');
      input()?.clearDraft();
    },
  };
};
