/*
 * Puts together the workspace of a case: the members field on top, the chat below it, the editor
 * over the chat when it is open, and the prompts beside them all. The component owns the refs to
 * the prompt router and the note editor and hands them to the hooks and children that drive them.
 * Errors and the prompt switch reach the descendants through a context. Reports and gifts take one
 * path: what they are about is stored first, then the card is switched to.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_TO_FIELD } from '@/base/analyticsEvents';
import { memberFilterForCase } from '@/domain/access/memberFilter';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { ChatView } from '@/features/chat/ChatView';
import { useChatInSight } from '@/features/chat/useChatInSight';
import { ChatItemInteractionType, type OnChatItemInteraction } from '@/features/chatItems/interactions';
import { ItemMembers } from '@/features/members/ItemMembers';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import {
  CaseWorkspaceContext,
  type CaseWorkspaceValue,
  type OnWorkspaceLoad,
} from '@/features/prompts/CaseWorkspaceContext';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { useOpenMembers } from '@/features/sharing/useOpenMembers';
import type { ISRL } from '@/models/isrl';
import { CvnNavOption } from '@/navigation/options';
import type { AppState } from '@/runtime/store/state';
import { KeyboardAvoidingView } from '@/ui/dialog/KeyboardAvoidingView';
import { useSyncedState } from '@/ui/hooks/state';
import { rememberFocus } from '@/ui/hooks/useFocusNet';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { outOfReach } from '@/ui/motion/webStyles';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { useWorkspaceTrack } from './analytics';
import { CaseEditor } from './CaseEditor';
import { useRepair } from './useRepair';
import { HeaderButtons, HeaderTitleField } from './WorkspaceHeader';
import { type Aims, WorkspacePrompts } from './WorkspacePrompts';
import {
  useAndroidNoteHint,
  useBenefitQuestion,
  useFieldInSight,
  useNoteSaving,
  useOnceChatIsLoaded,
  usePublicationNotice,
} from './workspaceEffects';

export interface CreateCaseProps {
  itemIsrl: ISRL;
  chatItemIdToNavigateTo?: number;
  showCaseEditor?: boolean;
  /**
   * Called through the hook that waits for the chat, with the setter for this workspace's errors.
   */
  onLoad?: OnWorkspaceLoad;
}

/** The members are edited on a screen of their own. */
const useMembersField = (itemIsrl: ISRL) => {
  const trackEvent = useWorkspaceTrack(itemIsrl);
  const editable = useSelector((state: AppState) => !itemSettingSelectors.isDiscussion(state, { itemIsrl }));
  const customMemberFilter = useSelector((state: AppState) => memberFilterForCase(state, { itemIsrl }));
  const openMembers = useOpenMembers(itemIsrl);
  // Returns whether the toggle was acted on. Closing needs nothing here, and opening leads to the
  // other screen.
  const onToggle = ({ toggled }: { toggled: boolean }) => {
    if (!toggled) return false;
    openMembers();
    trackEvent(CREATE_CASE_TO_FIELD, ANALYTICS_ACTION_EVENTS.CLICKED);
    return true;
  };
  return { editable, customMemberFilter, onToggle };
};

/** Where the members of a case work on it: its chat, and over that the editor. */
export const CreateCase = ({
  itemIsrl,
  chatItemIdToNavigateTo,
  showCaseEditor = false,
  onLoad,
}: CreateCaseProps) => {
  const navigation = useNavigation();
  const prompts = useRef<PromptRouterHandle>(null);
  const noteEditor = useRef<NoteEditorHandle>(null);
  // Undefined as long as the case has no chat in the store; no chat view is drawn then.
  const chatUuid = useSelector((state: AppState) => itemSelectors.chatUuidsForItem(state, { itemIsrl })[0]);
  const noteUuid = useSelector(
    (state: AppState) => itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl })[0],
  );
  const mayEdit = useSelector((state: AppState) =>
    Boolean(itemSettingSelectors.isCollaboratorOrHigher(state, { itemIsrl })),
  );
  // In a training case the chat gets false in place of the callback that adds findings.
  const isTraining = useSelector((state: AppState) =>
    itemSettingSelectors.isTrainingCase(state, { itemIsrl }),
  );
  const [wantsEditor, setWantsEditor] = useSyncedState(showCaseEditor);
  // The wish and the right are kept apart. Whoever loses the right to edit sees the editor close,
  // and it opens again if the right comes back while the wish still stands.
  const isEditorOpen = wantsEditor && mayEdit;
  // Turns round what is seen and not what is wished: without the right to edit the wish becomes
  // true, and the editor stays closed.
  const toggleEditor = useStableCallback(() => setWantsEditor(!isEditorOpen));

  const membersField = useMembersField(itemIsrl);
  // The same errors and setter go into the context, and the setter also goes to the prompts and to
  // onLoad.
  const { errors, setErrors } = useRepair(prompts);
  const benefit = useBenefitQuestion(itemIsrl, chatUuid, prompts);
  const uncoverField = useFieldInSight(chatUuid, prompts);
  usePublicationNotice(itemIsrl);
  // The chat counts as in sight only while the editor does not cover it.
  useChatInSight(itemIsrl, !isEditorOpen);
  useAndroidNoteHint(isEditorOpen);
  useNoteSaving({ itemIsrl, noteUuid, noteEditor, isEditorOpen });
  useOnceChatIsLoaded(chatUuid, () => onLoad?.({ setChildrenErrors: setErrors }));

  // Does nothing while the prompt router is not mounted.
  const setPrompt: CaseWorkspaceValue['setPrompt'] = useStableCallback((prompt, propOverrides) =>
    prompts.current?.switchTo({ prompt, propOverrides }),
  );
  // Not handed to the switch, which changes nothing about a card that is open already.
  const [aims, setAims] = useState<Aims>({});
  // Each prompt has its own entry, so aiming a report leaves the aim of a gift as it was. If the
  // report card is open for one message and a second is reported, the new aim still reaches it
  // through the props of the prompts.
  const aim = useStableCallback((prompt: keyof Aims, about: Aims[keyof Aims]) => {
    setAims((before) => ({ ...before, [prompt]: about }));
    setPrompt(prompt);
  });

  // The title and buttons belong to the navigator, so they are handed over as options, before the
  // screen is painted. The buttons are drawn from isEditorOpen, so it has to be a dependency; the
  // callbacks are stable and do not cause extra passes.
  useLayoutEffect(() => {
    navigation.setOptions({
      [CvnNavOption.HEADER_TITLE]: <HeaderTitleField itemIsrl={itemIsrl} />,
      [CvnNavOption.SHOW_RIGHT]: true,
      [CvnNavOption.HEADER_RIGHT]: (
        <HeaderButtons
          {...{ itemIsrl, isEditorOpen }}
          onToggleEditor={toggleEditor}
          onReport={() => aim(CasePrompt.REPORT, { contextIsrl: itemIsrl })}
        />
      ),
    });
    // Takes the title and buttons out of the header when the workspace goes away. It also runs
    // before each new pass of the effect, which sets them again at once.
    return () =>
      navigation.setOptions({
        [CvnNavOption.HEADER_TITLE]: undefined,
        [CvnNavOption.HEADER_RIGHT]: undefined,
      });
  }, [navigation, itemIsrl, isEditorOpen, toggleEditor, aim]);

  // Handles gifts and reports; other interactions pass without effect.
  const onChatItemInteraction: OnChatItemInteraction = ({ interactionType, chatItem }) => {
    // Undefined when the message carries no insight, and the card is then opened without a
    // context.
    const contextIsrl = chatItem?.processedInstMsgData?.insightIsrl;
    if (interactionType === ChatItemInteractionType.GIFT) {
      // The card catches it.
      rememberFocus({ letGo: true });
      // The gift goes to whoever wrote the chat item.
      aim(CasePrompt.GIFT, { contextIsrl, gifteeIsrl: chatItem?.createdByIsrl });
    }
    if (interactionType === ChatItemInteractionType.REPORT) aim(CasePrompt.REPORT, { contextIsrl });
  };
  const addNewFinding = useStableCallback(
    (entityText: string, media?: Parameters<NoteEditorHandle['addFinding']>[0]['media']) =>
      noteEditor.current?.addFinding({ entityText, media }),
  );

  // The chat stays mounted under the open editor, so it keeps its state. It is made invisible,
  // hidden from screen readers and put out of reach, while the editor is mounted anew each time it
  // opens.
  return (
    <CaseWorkspaceContext value={{ errors, setErrors, setPrompt }}>
      <KeyboardAvoidingView enabled style={styles.grows}>
        <ItemMembers itemIsrl={itemIsrl} {...membersField} />
        <View style={styles.grows}>
          <View
            aria-hidden={isEditorOpen}
            style={[styles.grows, isEditorOpen && [styles.unseen, outOfReach]]}
          >
            {chatUuid && (
              <ChatView
                autoFocus={false}
                style={styles.grows}
                chatUuid={chatUuid}
                contextIsrl={itemIsrl}
                chatItemIdToNavigateTo={chatItemIdToNavigateTo}
                noteInteractions={{ addNewFinding: !isTraining && addNewFinding }}
                onChatItemInteraction={onChatItemInteraction}
                onInputFocus={uncoverField}
              />
            )}
          </View>
          {isEditorOpen && (
            <CaseEditor itemIsrl={itemIsrl} noteEditorRef={noteEditor} onClose={toggleEditor} />
          )}
        </View>
      </KeyboardAvoidingView>
      <WorkspacePrompts {...{ itemIsrl, prompts, setErrors, benefit, aims }} />
    </CaseWorkspaceContext>
  );
};

/**
 * Opacity hides the chat without changing its layout, so it still has its size when the editor
 * closes.
 */
const styles = StyleSheet.create({ grows: { flex: 1 }, unseen: { opacity: 0 } });
