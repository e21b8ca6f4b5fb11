import { useEffect, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { memberSelectors } from '@/domain/access/members';
import type { RichTextInputHandle } from '@/features/richText/handle';
import { readRichText } from '@/features/richText/richText';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { machineDefaultCount } from '@/runtime/appInfo/persistedSelectors';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import type { ChatInputProps, Mode } from './types';
import { askedAboutIn, choicesOf, type Draft, holdsFiles, readDraft, useDraft } from './useDraft';
import { useTypingNotice } from './useTypingNotice';

const { MESSAGE, QUESTION } = ChatItemContentType_Client;

export interface Held {
  /** In message markup. */
  message: string;
  noteFindingId: string | null;
  chatItemContentType: Mode;
  numMachinesDesired: number;
}

export type Writing = ReturnType<typeof useWriting>;

/** What the composer holds, and what follows from each change of it. Operations see one another at once. */
export const useWriting = (props: ChatInputProps) => {
  const store = useStore<AppState>();
  const memberships = useSelector((state: AppState) =>
    memberSelectors.itemMemberships(state, { contextIsrl: props.contextIsrl }),
  );
  // Asking costs Impact, and the first letter pins the mode: so never while the case's members are unknown.
  const isAlone = memberships ? memberships.length <= 1 : Boolean(props.customDraftUuid);
  const defaultMode = props.defaultChatItemContentType ?? (isAlone ? QUESTION : MESSAGE);

  const startingFrom = (draft: Draft, numMachinesDesired: number): Held => {
    const message = draft.message || '';
    const isBegun = message !== '' || holdsFiles(store.getState(), props);
    return {
      message,
      noteFindingId: draft.noteFindingId ?? null,
      chatItemContentType: (isBegun && draft.chatItemContentType) || defaultMode,
      numMachinesDesired: draft.choices?.numMachinesDesired ?? numMachinesDesired,
    };
  };
  const [initial] = useState(() => {
    const draft = readDraft(store.getState(), props);
    // What was made of the default since stands in the draft.
    const kept = { ...draft, message: draft.message || props.defaultMessage };
    return {
      askedAbout: askedAboutIn(kept),
      held: startingFrom(kept, machineDefaultCount(store.getState())),
    };
  });
  const [held, setHeld, heldRef] = useStateAndRef(initial.held);
  /** The message that the question was about as it came back: its context is as its author left it. */
  const askedAbout = useRef(initial.askedAbout);
  const input = useRef<RichTextInputHandle>(null);
  /** The item whose content stands in the composer in place of the draft. */
  const editedRef = useRef<ChatItem>(undefined);
  const draft = useDraft(
    props,
    () => heldRef.current,
    () => editedRef.current,
  );
  const typing = useTypingNotice(props);
  const hasFiles = Object.keys(props.selectedMediaMap ?? {}).length > 0;
  useChangeEffect(JSON.stringify([choicesOf(props, held), hasFiles]), draft.saveChoicesSoon);

  const hold = (change: Partial<Held>) => setHeld({ ...heldRef.current, ...change });

  /** Also into the field. One that is made anew for another mode starts from what is held. */
  const fill = (next: Partial<Held> & Pick<Held, 'message'>) => {
    const isOtherText = next.message !== heldRef.current.message;
    const { plaintext, markupMetadata } = readRichText(next.message);
    hold(next);
    input.current?.setPlaintextAndMarkupMetadata(plaintext, markupMetadata);
    if (isOtherText) props.onChangeMessage?.({ message: next.message });
  };

  const show: typeof fill = (next) => {
    fill(next);
    draft.saveSoon();
  };

  const fillFromDraft = () => {
    const kept = draft.read();
    askedAbout.current = askedAboutIn(kept);
    fill(startingFrom(kept, heldRef.current.numMachinesDesired));
  };

  // Another composer of the same chat may write on, or send it: what was sent must not wait here to go once more.
  const read = useStableCallback(draft.read);
  const follow = useStableCallback((before: Draft) => {
    if (props.customDraftUuid || editedRef.current || draft.isToBeSaved()) return;
    if (heldRef.current.message !== (before.message ?? '')) return;
    const hasOtherChoices = draft.hasOtherChoices();
    if (hasOtherChoices || heldRef.current.message !== (draft.read().message ?? '')) fillFromDraft();
    if (hasOtherChoices) props.onOtherChoices?.();
  });
  useEffect(() => {
    let known = read();
    return store.subscribe(() => {
      const before = known;
      known = read();
      if (known.message !== before.message || known.choices !== before.choices) follow(before);
    });
  }, [store, read, follow]);

  const noticeTyping = (message: string) => (message ? typing.start() : typing.stop());

  // biome-ignore lint/correctness/useExhaustiveDependencies: a mode that the user chose holds until these change
  useEffect(() => {
    const { message, chatItemContentType } = heldRef.current;
    // After "Ask follow-up", the AIs that have just answered join the case.
    const hasChosen = props.chatItemsSelected?.some((entry) => entry.isChosen);
    const isBegun = message || hasChosen || editedRef.current || holdsFiles(store.getState(), props);
    if (!isBegun && chatItemContentType !== defaultMode) {
      hold({ chatItemContentType: defaultMode });
    }
  }, [memberships, defaultMode]);

  return {
    held,
    heldRef,
    editedRef,
    askedAbout,
    input,
    defaultMode,
    draft,
    typing,
    hold,
    show,
    showDraft: () => {
      fillFromDraft();
      draft.saveSoon();
    },

    /** The field's report. */
    onTyped: (message: string) => {
      if (message === heldRef.current.message) return;
      hold({ message });
      noticeTyping(message);
      props.onChangeMessage?.({ message });
      draft.saveSoon();
    },

    type: (message: string) => {
      if (message !== heldRef.current.message) noticeTyping(message);
      show({ message });
    },

    /** By the next turn a new field is there, and a list that was open has let go of the focus. */
    focusSoon: () => void setTimeout(() => input.current?.focus()),
  };
};
