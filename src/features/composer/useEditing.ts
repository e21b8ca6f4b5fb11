import { useEffect, useLayoutEffect } from 'react';
import { useStore } from 'react-redux';
import { cleanKeyFromUrl } from '@/base/text';
import { clearMediaMap, editedIn, setMediaMap } from '@/domain/media/actions';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import type { ChatInputProps } from './types';
import { draftKeyOf, readEdit } from './useDraft';
import type { Writing } from './useWriting';

/**
 * Takes an item into the composer in place of the draft. Gives how to end that, with the changes saved or given up, and
 * how to put it aside.
 */
export const useEditing = (props: ChatInputProps, writing: Writing) => {
  const { dispatch, getState } = useStore<AppState>();
  const { editingChatItem, editingInline, chatUuid } = props;
  const { editedRef, draft } = writing;
  const owner = editedIn(draftKeyOf(props) || true);

  const begin = (item: ChatItem) => {
    draft.putAside();
    editedRef.current = item;
    const changes = readEdit(getState(), props, item)?.to;
    const media = Object.entries(changes?.media ?? item.media ?? {}).map(([key, file]) => [
      cleanKeyFromUrl(key),
      file,
    ]);
    dispatch(setMediaMap(Object.fromEntries(media), owner));
    writing.show({
      message: changes?.message ?? item.message ?? '',
      noteFindingId: item.processedInstMsgData?.findingInstMsg?.data?.findingId ?? null,
      chatItemContentType: item.contentType ?? ChatItemContentType_Client.MESSAGE,
    });
    writing.focusSoon();
  };

  /** The changes stand there again when the item is edited anew. */
  const putAside = useStableCallback(() => {
    if (!editedRef.current) return;
    draft.putAside();
    editedRef.current = undefined;
    dispatch(clearMediaMap(owner));
    writing.showDraft();
    writing.typing.stop();
  });

  const end = () => {
    const edited = editedRef.current;
    putAside();
    if (edited) draft.forget(edited);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the same item must not undo what was typed
  useLayoutEffect(() => {
    if (editingChatItem && chatUuid) begin(editingChatItem);
    // Saving and cancelling have ended the edit before. Anything else, such as an answer, takes its place.
    else putAside();
  }, [editingChatItem?.id, editingChatItem?.clientGeneratedId, chatUuid]);

  useChangeEffect(props.selectedMediaMap, () => {
    if (editedRef.current) draft.saveSoon();
  });

  useEffect(() => {
    if (editingInline) draft.save();
  }, [editingInline, draft.save]);

  useEffect(
    () => () => {
      if (editedRef.current) dispatch(clearMediaMap(owner));
    },
    [dispatch, editedRef, owner],
  );

  return { end, putAside };
};
