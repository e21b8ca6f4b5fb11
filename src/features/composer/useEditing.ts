import { useEffect, useLayoutEffect, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { cleanKeyFromUrl } from '@/base/text';
import { clearMediaMap, type MediaMap, setMediaMap } from '@/domain/media/actions';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import type { ChatInputProps } from './types';
import { mediaOwnerOf } from './useDraft';
import type { Writing } from './useWriting';

/** Takes an item into the composer in place of the draft. Gives the way back, however the edit ends. */
export const useEditing = (props: ChatInputProps, writing: Writing) => {
  const dispatch = useDispatch();
  const { editingChatItem, editingInline, chatUuid } = props;
  const { editedRef, draft } = writing;
  const owner = mediaOwnerOf(props);
  /** What is attached to the half-written message. */
  const waiting = useRef<MediaMap>({});

  const begin = (item: ChatItem) => {
    draft.save();
    if (!editedRef.current) {
      const uploaded = Object.entries(props.selectedMediaMap ?? {}).filter(([, file]) => file.original);
      waiting.current = Object.fromEntries(uploaded);
    }
    editedRef.current = item;
    const media = Object.entries(item.media ?? {}).map(([key, file]) => [cleanKeyFromUrl(key), file]);
    dispatch(setMediaMap(Object.fromEntries(media), owner));
    writing.show({
      message: item.message ?? '',
      noteFindingId: item.processedInstMsgData?.findingInstMsg?.data?.findingId ?? null,
      chatItemContentType: item.contentType ?? ChatItemContentType_Client.MESSAGE,
    });
    writing.focusSoon();
  };

  const end = useStableCallback(() => {
    if (!editedRef.current) return;
    editedRef.current = undefined;
    dispatch(setMediaMap(waiting.current, owner));
    writing.showDraft();
    writing.typing.stop();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer copy of the same item must not undo what was typed
  useLayoutEffect(() => {
    if (editingChatItem && chatUuid) begin(editingChatItem);
    else end();
  }, [editingChatItem?.id, editingChatItem?.clientGeneratedId, chatUuid]);

  useEffect(() => {
    if (editingInline) draft.save();
  }, [editingInline, draft.save]);

  // A composer for somebody else may follow: the item's files would turn up in it.
  useEffect(
    () => () => {
      if (editedRef.current) dispatch(clearMediaMap(owner));
    },
    [dispatch, editedRef, owner],
  );

  return end;
};
