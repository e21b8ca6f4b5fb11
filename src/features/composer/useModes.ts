/*
 * Works out which modes the composer offers and carries out a switch to another one, either by a
 * pick or by a mention of the AI. Both ways change what `writing` holds and read it through its
 * ref, so a late call still sees the newest text. A pick keeps the text and reports the mode to
 * the host, while a mention takes itself out of the text and turns what is left into a question.
 */
import type { RefObject } from 'react';
import { useSelector, useStore } from 'react-redux';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { generateNodeId } from '@/features/notes/generateNodeId';
import { mentionText, readRichText, replaced } from '@/features/richText/richText';
import { isAi } from '@/features/richText/useMentionSearch';
import type { Agent } from '@/models/agent';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import type { AutocompletePick } from '@/ui/input/triggers';
import type { ChatInputProps, Mode, ModeToggles } from './types';
import type { Writing } from './useWriting';

const { FINDING, QUESTION } = ChatItemContentType_Client;

/** Which modes are offered, and the two ways into another one: choosing it, and mentioning the AI. */
export const useModes = (
  props: ChatInputProps,
  writing: Writing,
  noteEditor: RefObject<NoteEditorHandle | null>,
) => {
  const store = useStore<AppState>();
  const of = { contextIsrl: props.contextIsrl };
  const { CHAT_INPUT_NOTE } = useFeatureFlags(of);
  const mayAsk = useSelector((state: AppState) =>
    Boolean(itemSettingSelectors.isCollaboratorOrHigher(state, of)),
  );
  const { heldRef, input } = writing;

  // The host's overrides are spread last, so an entry there beats the role and the flag: with
  // `[QUESTION]: false`, even a collaborator is not offered questions.
  const offers: ModeToggles = {
    [QUESTION]: mayAsk || Boolean(props.customDraftUuid),
    [FINDING]: CHAT_INPUT_NOTE,
    ...props.chatItemContentTypeToggleOverrides,
  };

  const choose = async (chatItemContentType: Mode) => {
    // A finding gets its id once. Coming back to this mode with an id still held adds no second
    // finding to the note.
    if (chatItemContentType === FINDING && !heldRef.current.noteFindingId) {
      const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(store.getState(), of);
      const noteFindingId = noteEditor.current
        ? await noteEditor.current.addFinding({
            entityText: heldRef.current.message,
            media: props.selectedMediaMap,
          })
        : generateNodeId({ noteUuid });
      // Adding the finding may take a while. `hold` merges into what is held by then, so letters
      // typed meanwhile stay.
      writing.hold({ noteFindingId });
    }
    writing.hold({ chatItemContentType });
    writing.draft.saveSoon();
    props.onChatItemContentTypeChange?.({ chatItemContentType });
    if (chatItemContentType === FINDING && noteEditor.current) setTimeout(noteEditor.current.focus);
    else writing.focusSoon();
  };

  /** The mention has just been written; it goes again, with the blank before it. */
  const onMention = (pick: AutocompletePick<Agent>) => {
    const isAsking = heldRef.current.chatItemContentType === QUESTION;
    if (!isAi(pick.selectedResult) || !mayAsk || isAsking || props.editingChatItem) return;
    const start = Math.max(pick.triggerTextIndex - 1, 0);
    const end = pick.triggerTextIndex + mentionText(pick).length;
    const { message } = replaced(readRichText(input.current?.message ?? ''), { start, end }, '');
    writing.show({ message, chatItemContentType: QUESTION });
    input.current?.setManualSelectionOverride({ start, end: start });
    writing.focusSoon();
  };

  return { offers, choose, onMention };
};
