import { useEffect, useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { DEFAULT_DEBOUNCE_MS } from '@/base/constants';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { setMediaMap } from '@/domain/media/actions';
import { selectedMediaMap } from '@/domain/media/selectors';
import { readRichText } from '@/features/richText/richText';
import type { DraftChoices } from '@/models/chat';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { loggedIn } from '@/runtime/auth/selectors';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { isReply } from './questionContext';
import type { ChatInputProps, Mode } from './types';

export interface Draft {
  message?: string | null;
  noteFindingId?: string | null;
  chatItemContentType?: Mode | null;
  choices?: DraftChoices | null;
}

export const draftKeyOf = ({
  customDraftUuid,
  chatUuid,
}: Pick<ChatInputProps, 'customDraftUuid' | 'chatUuid'>) => customDraftUuid || chatUuid;

/** Whose media the composer shows. */
export const mediaOwnerOf = (props: Pick<ChatInputProps, 'customDraftUuid' | 'chatUuid'>) =>
  draftKeyOf(props) || true;

export const readDraft = (state: AppState, props: ChatInputProps): Draft => {
  const of = { chatUuid: draftKeyOf(props) };
  return {
    message: chatSelectors.draftMessage(state, of),
    noteFindingId: chatSelectors.draftNoteFindingId(state, of),
    chatItemContentType: chatSelectors.draftChatItemContentType(state, of),
    choices: chatSelectors.draftChoices(state, of),
  };
};

interface Held extends Draft {
  message: string;
  numMachinesDesired: number;
}

/** A message that nobody chose to answer is left out: by the next visit, the conversation has gone on to another. */
const choicesOf = (
  { chatItemsSelected = [], selectedMediaMap: files = {} }: ChatInputProps,
  { message, numMachinesDesired }: Held,
): DraftChoices | null => {
  const uploaded = Object.entries(files).filter(([, { original }]) => original);
  if (!message && uploaded.length === 0) return null;
  return {
    numMachinesDesired,
    // A local address may not outlast the app.
    media: Object.fromEntries(uploaded.map(([key, file]) => [key, { ...file, localUrl: '', urlOrigin: '' }])),
    selection: chatItemsSelected
      .filter((entry) => entry.isChosen || !isReply(entry))
      .map(({ item: { id, clientGeneratedId }, ...how }) => ({ ...how, item: { id, clientGeneratedId } })),
  };
};

/** The changes that were made to the item before its chat was left. */
export const readEdit = (state: AppState, { chatUuid }: ChatInputProps, item: ChatItem) =>
  chatSelectors.editDraft(state, { chatUuid }, item);

/** Keeps what is being written in the chat's state. While an item is `edited`, that is apart from the chat's draft. */
export const useDraft = (props: ChatInputProps, held: () => Held, edited: () => ChatItem | undefined) => {
  const store = useStore<AppState>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const write = (draft?: Draft) => {
    clearTimeout(timer.current);
    timer.current = undefined;
    const chatUuid = draftKeyOf(props);
    // A composer that is closed by a logout must leave nothing to the next user.
    if (chatUuid && draft && loggedIn(store.getState())) {
      store.dispatch(chatActions.updateDraft({ chatUuid, ...draft }));
    }
  };
  // As an edit begins, the host has let go of what the draft refers to.
  const choices = () =>
    props.editingChatItem ? readDraft(store.getState(), props).choices : choicesOf(props, held());
  const current = () => (edited() ? undefined : { ...held(), choices: choices() });

  const forget = (item: ChatItem) => {
    const edit = readEdit(store.getState(), props, item);
    if (edit) store.dispatch(chatActions.forgetEdit(edit));
  };
  const keepEdit = (item: ChatItem, isAside: boolean) => {
    const { message } = held();
    if (!props.chatUuid || !item.id || !loggedIn(store.getState())) return;
    if (message === readRichText(item.message ?? '').message) return forget(item);
    store.dispatch(chatActions.keepEdit(props.chatUuid, item, { message, isAside }));
  };

  const saveAs = (isAside: boolean) => {
    const item = edited();
    write(current());
    if (item) keepEdit(item, isAside);
  };
  const save = useStableCallback(() => saveAs(false));

  const saveSoon = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(save, DEFAULT_DEBOUNCE_MS);
  };
  useChangeEffect(JSON.stringify(choices()), saveSoon);

  /** The draft's own. An interrupted edit puts them aside as it is gone on with, so they come before it. */
  const bringFiles = useStableCallback(() => {
    const { media } = readDraft(store.getState(), props).choices ?? {};
    const owner = mediaOwnerOf(props);
    const isEmpty = Object.keys(selectedMediaMap(store.getState(), owner)).length === 0;
    if (media && isEmpty) store.dispatch(setMediaMap(media, owner));
  });
  useLayoutEffect(bringFiles, [bringFiles]);

  // The draft under a key of the host's own ends with that host.
  const leave = useStableCallback(() => {
    if (edited()) return save();
    const draft = props.customDraftUuid ? undefined : current();
    const saved = readDraft(store.getState(), props).message ?? '';
    // It has been written on since, where the same chat was open above this one.
    if (!timer.current && draft?.message !== saved) return;
    write(
      draft && !draft.message ? { ...draft, chatItemContentType: ChatItemContentType_Client.MESSAGE } : draft,
    );
  });
  useEffect(() => leave, [leave]);

  return {
    read: () => readDraft(store.getState(), props),
    write,
    save,
    /** Something else takes the place of what is being written. */
    putAside: () => saveAs(true),
    forget,
    saveSoon,
  };
};
