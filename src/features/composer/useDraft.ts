import { useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { DEFAULT_DEBOUNCE_MS } from '@/base/constants';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { editedIn, type MediaMap } from '@/domain/media/actions';
import { toKept } from '@/domain/media/transform';
import { readRichText } from '@/features/richText/richText';
import type { DraftChoices } from '@/models/chat';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { loggedIn } from '@/runtime/auth/selectors';
import { isSame } from '@/runtime/steps/rebase';
import type { AppState } from '@/runtime/store/state';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { targetIn } from './questionContext';
import type { ChatInputProps, Mode } from './types';

export interface Draft {
  message?: string | null;
  noteFindingId?: string | null;
  chatItemContentType?: Mode | null;
  choices?: DraftChoices | null;
}

type Keys = Pick<ChatInputProps, 'customDraftUuid' | 'chatUuid' | 'editingChatItem'>;

export const draftKeyOf = ({ customDraftUuid, chatUuid }: Keys) => customDraftUuid || chatUuid;

/** Whose media the composer shows: the draft's, or those of the item that is edited in its place. */
export const mediaOwnerOf = (props: Keys) => {
  const owner = draftKeyOf(props) || true;
  return props.editingChatItem ? editedIn(owner) : owner;
};

export const holdsFiles = (state: AppState, props: ChatInputProps) => {
  const chatUuid = draftKeyOf(props);
  return Boolean(chatUuid) && chatSelectors.holdsFiles(state, { chatUuid: chatUuid ?? '' });
};

/** The message that a kept question answers; null where it answers none. */
export const askedAboutIn = ({ chatItemContentType, choices }: Draft) =>
  choices && chatItemContentType === ChatItemContentType_Client.QUESTION
    ? (targetIn(choices.selection) ?? null)
    : undefined;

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

export const choicesOf = (
  { chatItemsSelected = [], addressee }: ChatInputProps,
  { numMachinesDesired }: Pick<Held, 'numMachinesDesired'>,
): DraftChoices => ({
  numMachinesDesired,
  selection: chatItemsSelected.map(({ item: { id, clientGeneratedId }, ...how }) => ({
    ...how,
    item: { id, clientGeneratedId },
  })),
  addressee,
});

const originalsOf = (media?: MediaMap | null) =>
  Object.values(media ?? {})
    .map(({ original }) => original)
    .sort();

/** The changes that were made to the item before its chat was left. */
export const readEdit = (state: AppState, { chatUuid }: ChatInputProps, item: ChatItem) =>
  chatSelectors.editDraft(state, { chatUuid }, item);

/** Keeps what is being written in the chat's state. While an item is `edited`, that is apart from the chat's draft. */
export const useDraft = (props: ChatInputProps, held: () => Held, edited: () => ChatItem | undefined) => {
  const store = useStore<AppState>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const read = () => readDraft(store.getState(), props);

  const write = (draft?: Draft) => {
    clearTimeout(timer.current);
    timer.current = undefined;
    const chatUuid = draftKeyOf(props);
    // A composer that is closed by a logout must leave nothing to the next user.
    if (chatUuid && draft && loggedIn(store.getState())) {
      store.dispatch(chatActions.updateDraft({ chatUuid, ...draft }));
    }
  };

  const isBegun = () => held().message !== '' || holdsFiles(store.getState(), props);
  const choices = () => {
    // As an edit begins, the host has let go of what the draft refers to.
    if (props.editingChatItem || props.editingInline) return read().choices ?? null;
    return isBegun() ? choicesOf(props, held()) : null;
  };
  const hasOtherChoices = () => !isSame(choices(), read().choices ?? null);
  const current = () => (edited() ? undefined : { ...held(), choices: choices() });

  const forget = (item: ChatItem) => {
    const edit = readEdit(store.getState(), props, item);
    if (edit) store.dispatch(chatActions.forgetEdit(edit));
  };
  const keepEdit = (item: ChatItem, isAside: boolean) => {
    const { message } = held();
    const state = store.getState();
    if (!props.chatUuid || !item.id || !loggedIn(state)) return;
    const files = chatSelectors.getSelectedMediaMap(state, mediaOwnerOf({ ...props, editingChatItem: item }));
    const isSameText = message === readRichText(item.message ?? '').message;
    if (isSameText && isSame(originalsOf(files), originalsOf(item.media))) return forget(item);
    const media = Object.fromEntries(Object.entries(files).map(([key, file]) => [key, toKept(file)]));
    store.dispatch(chatActions.keepEdit(props.chatUuid, item, { message, media, isAside }));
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

  const leave = useStableCallback(() => {
    const draft = current();
    if (!draft) return save();
    // It has been written on since, where the same chat was open above this one.
    if (!timer.current && draft.message !== (read().message ?? '')) return;
    write(isBegun() ? draft : { ...draft, chatItemContentType: ChatItemContentType_Client.MESSAGE });
  });
  // Before the host's own effects end: it decides what becomes of a draft under a key of its own.
  useLayoutEffect(() => leave, [leave]);

  return {
    read,
    hasOtherChoices,
    write,
    save,
    /** Something else takes the place of what is being written. */
    putAside: () => saveAs(true),
    forget,
    saveSoon,
    /** What was taken over from another composer of the same chat is not written back to it. */
    saveChoicesSoon: () => {
      if (hasOtherChoices()) saveSoon();
    },
    isToBeSaved: () => timer.current !== undefined,
  };
};
