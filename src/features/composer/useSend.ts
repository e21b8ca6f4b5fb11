import type { RefObject } from 'react';
import { useStore } from 'react-redux';
import { ClassId } from '@/base/enums';
import { memberSelectors } from '@/domain/access/members';
import { itemActions } from '@/domain/items/actions';
import { removeMediaItem } from '@/domain/media/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { orderSelectors } from '@/domain/orders/selectors';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import { Item } from '@/models/item';
import { isBlank } from '@/models/markup/parse';
import { UploadStatus } from '@/models/media';
import type { AppState } from '@/runtime/store/state';
import { createObservable, useObserved } from '@/ui/hooks/observable';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { showFailure } from '@/ui/overlay/failures';
import { createOrUpdateChatItem, type Written } from './createOrUpdateChatItem';
import { contextEntities, contextItemsOf } from './questionContext';
import type { ChatInputProps } from './types';
import { draftKeyOf, mediaOwnerOf } from './useDraft';
import type { Held, Writing } from './useWriting';

const { FINDING, QUESTION } = ChatItemContentType_Client;

export const isSendDisabled = (props: ChatInputProps, held: Held, isInNoteEditor: boolean): boolean => {
  if (props.editingInline) return false;
  const files = Object.values(props.selectedMediaMap ?? {});
  if (props.editable === false || files.some(({ uploadStatus }) => uploadStatus === UploadStatus.STARTED)) {
    return true;
  }
  // Of what is still to be loaded, only the ids are known: the AIs would get an empty note.
  const context = held.chatItemContentType === QUESTION ? contextItemsOf(props.chatItemsSelected) : [];
  if (context.some(({ createdAt }) => !createdAt)) return true;
  if (isInNoteEditor) return !held.noteFindingId;
  return files.length > 0 ? files.some(({ original }) => !original) : isBlank(held.message);
};

/** The drafts whose question waits for its note. Whoever leaves a chat meanwhile finds the text there again. */
const waiting = createObservable<Record<string, boolean>>({});

export const useIsWaiting = (props: ChatInputProps) =>
  useObserved(waiting, (drafts) => Boolean(drafts[draftKeyOf(props) ?? '']));

interface Options {
  /** Given while the finding is written in the note itself. */
  noteEditor?: RefObject<NoteEditorHandle | null>;
  endEdit(): void;
  /** Lets go of the context of what was sent. */
  endContext(): void;
}

/**
 * Hands what is written to the host. A question may have to wait for its note, and the user may go on meanwhile:
 * so all is taken at the press, and only what was taken is cleared.
 */
export const useSend = (
  props: ChatInputProps,
  writing: Writing,
  { noteEditor, endEdit, endContext }: Options,
) => {
  const store = useStore<AppState>();
  const {
    chatUuid,
    contextIsrl,
    chatBodyRef,
    chatItemsSelected,
    editingInline,
    selectedMediaMap = {},
  } = props;
  const owner = mediaOwnerOf(props);

  const takeFromRow = (): Written | undefined => {
    const row = chatBodyRef?.current?.getFocusedChatItemRefCurrent();
    if (!row) return undefined;
    return {
      message: row.getInput?.()?.message ?? '',
      media: row.media ?? {},
      chatItemContentType: row.item.contentType,
      noteFindingIds: [row.item.processedInstMsgData?.findingId],
      existingChatItem: row.item.isResponsePlaceholder ? undefined : row.item,
    };
  };

  const takeFromField = (): Written => {
    const { message, noteFindingId, chatItemContentType, numMachinesDesired } = writing.heldRef.current;
    const isInNote = Boolean(noteEditor && noteFindingId);
    if (isInNote) {
      noteEditor?.current?.saveAndProcess();
      Keyboard.dismiss();
    }
    return {
      message: isInNote ? '' : (writing.input.current?.message ?? message),
      media: isInNote ? {} : { ...selectedMediaMap },
      chatItemContentType,
      noteFindingIds: chatItemContentType === FINDING ? [noteFindingId] : undefined,
      existingChatItem: props.editingChatItem,
      numMachinesDesired,
    };
  };

  const clearAway = (typed: string, sent: Written) => {
    // A new message stays as it is until its host has a chat for it.
    if (!chatUuid) return;
    // A question may outlast its composer, or an edit may have put it aside. What is written by then is no part of it.
    const hasLeft = !writing.input.current;
    const isAside = Boolean(writing.editedRef.current) && !sent.existingChatItem;
    for (const key of Object.keys(selectedMediaMap)) store.dispatch(removeMediaItem(key, owner));
    if (sent.existingChatItem) return endEdit();
    const { message } = hasLeft || isAside ? writing.draft.read() : writing.heldRef.current;
    if (message !== typed) return;
    endContext();
    if (!isAside)
      writing.show({ message: '', noteFindingId: null, chatItemContentType: writing.defaultMode });
    writing.draft.write({ message: null, noteFindingId: null, chatItemContentType: null });
    writing.typing.stop();
  };

  /** Gives whether there was something to send. */
  return () => {
    // By what stands in the field: after a paste or a dictation, that may not have been drawn yet.
    const inField = writing.input.current?.message;
    if (inField !== undefined) writing.onTyped(inField);
    if (isSendDisabled(props, writing.heldRef.current, Boolean(noteEditor))) return false;
    const typed = writing.heldRef.current.message;
    const taken = editingInline ? takeFromRow() : takeFromField();
    if (!taken) return false;
    const state = store.getState();
    const written: Written = {
      ...taken,
      chatUuid,
      contextIsrl,
      selectedChatItems: chatItemsSelected,
      userIsrl: myUserSelectors.isrl(state),
      userAnonymity: memberSelectors.myItemMembershipIsAnonymous(state, { contextIsrl }) ?? undefined,
      queryPrice: orderSelectors.finalQueryPrice(state, {
        numMachineAgents: writing.heldRef.current.numMachinesDesired,
      }),
    };
    const handOver = (noteIsrl?: ISRL) => {
      const submittedChatItem = createOrUpdateChatItem({ ...written, noteIsrl });
      if (!editingInline) clearAway(typed, written);
      props.onSubmit?.({ submittedChatItem, wasEditing: Boolean(written.existingChatItem) });
    };

    const entities = contextEntities(chatItemsSelected, written.media);
    const needsNote =
      written.chatItemContentType === QUESTION && !props.customDraftUuid && entities.length > 0;
    if (!needsNote || !contextIsrl) {
      handOver();
      return true;
    }
    const setIsWaiting = (isWaiting: boolean) => waiting.set({ [draftKeyOf(props) ?? '']: isWaiting });
    setIsWaiting(true);
    store.dispatch(
      itemActions.createSubItem({
        itemIsrl: contextIsrl,
        childClassId: ClassId.NOTE,
        primary: false,
        returnOnlyNewItem: true,
        initialNoteData: { title: written.message, entities },
        callback: (note) => handOver(Item.isrl(note)),
        failureCallback: ({ errors }) => showFailure(errors),
        alwaysCallback: () => setIsWaiting(false),
      }),
    );
    return true;
  };
};
