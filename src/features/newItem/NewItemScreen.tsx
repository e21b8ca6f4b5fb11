/*
 * Joins addressing, draft, composer and submission into one screen that can appear as a plain
 * screen, a sheet or an ask modal. The addressing state decides which header stands on top and
 * which content type the chat input has; choices made in the field, the list and the input go back
 * to it as changes. Until an item is addressed, a list of suggestions is handed to the chat view
 * as its body. Submission reads the addressing through to.latest, and while it runs the field and
 * the input are locked. The hooks feed one another, so exits and draft come before addressing, and
 * addressing before composer and submission.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { Platform, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { ITEM_NEW } from '@/base/analyticsEvents';
import { arePanesBeside, onPanesChange } from '@/base/device/panes';
import { NewItemMode } from '@/base/enums';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { orderActions } from '@/domain/orders/actions';
import { ChatView } from '@/features/chat/ChatView';
import { CaseWorkspaceContext } from '@/features/prompts/CaseWorkspaceContext';
import { ShareBar } from '@/features/sharing/ShareBar';
import { ShareBarOption } from '@/features/sharing/shareBarOptions';
import type { Agent } from '@/models/agent';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { getDetailPanel } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { KeyboardAvoidingView } from '@/ui/dialog/KeyboardAvoidingView';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useInsets } from '@/ui/hooks/useInsets';
import { useLayer } from '@/ui/hooks/useLayer';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { LinearProgressBar } from '@/ui/progress/LinearProgressBar';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { addresseeOf } from './addressing';
import { SOURCE } from './analytics';
import { ExitArea } from './ExitArea';
import { ItemSearchCreate, type ItemSearchCreateHandle } from './ItemSearchCreate';
import { NewItemBody } from './NewItemBody';
import type { NewItemParams } from './newItemRoute';
import { CreateNewRow } from './resultRows';
import { TitleBar } from './TitleBar';
import { useAddressing } from './useAddressing';
import { useComposer } from './useComposer';
import { useExits, useKeptMessage } from './useExits';
import { useNewDraft } from './useNewDraft';
import { useSubmission } from './useSubmission';

const { FINDING, MESSAGE, QUESTION, SEARCH } = ChatItemContentType_Client;

/**
 * In the ask modal the toggles for search, message and finding are switched off, while the
 * question is left as it is. Elsewhere the one override switches search on.
 */
const ONLY_ASKING = { [SEARCH]: false, [MESSAGE]: false, [FINDING]: false };
const WITH_SEARCH = { [SEARCH]: true };

/** Where something new begins: a question to the AIs, a message, a note or a search. */
export const NewItemScreen = ({ route }: { route: { name: string; params?: NewItemParams } }) => {
  // The route may be opened without params; the empty object lets everything below read its fields
  // directly.
  const params = route.params ?? {};
  // The route name tells how the screen is presented. If it is neither of these two names, the
  // screen counts as a plain one, not as a modal.
  const isAskModal = route.name === 'NewItemScreenTransparentModal';
  const isSheet = route.name === 'NewItemScreenModal';
  // Elsewhere the app's header stands above it, and closes it.
  const isBareSheet = isSheet && !IS_PLATFORM_ANDROID;
  const isSearch = params.mode === NewItemMode.SEARCH;
  const isSharing = params.mode === NewItemMode.SHARE;

  const styles = useStyles(getStyles);
  const insets = useInsets();
  const dispatch = useDispatch();
  const frame = useRef<View>(null);
  // Gives access to the typed text and to the focus of the To-field. It is empty while that field
  // is not rendered, hence the optional calls.
  const toField = useRef<ItemSearchCreateHandle>(null);
  // Reported by the chat input and passed to the To-field as its bottom inset. It is 0 until the
  // first report.
  const [composerHeight, setComposerHeight] = useState(0);

  const exits = useExits();
  const draft = useNewDraft(params);
  const to = useAddressing(params, draft, exits);
  const { contentType, recipients, itemIsrl, focus } = to.state;
  const { chat, query, ...composer } = useComposer(params, draft, contentType);
  const { submit, isSubmitting, workspace } = useSubmission({
    addressing: to.latest,
    exits,
    isSharing,
    draft,
    // A function, so that the text is read when it is needed and not when this renders. It gives
    // undefined while the To-field is not shown.
    typedTitle: () => toField.current?.inputText,
  });
  // The item's first chat, or undefined without an item or without a chat. On submitting it also
  // decides whether the item is passed along as one whose chat already holds the message.
  const chatUuid = useSelector((state: AppState) =>
    itemIsrl ? itemSelectors.chatUuidsForItem(state, { itemIsrl })[0] : undefined,
  );
  // A question that was interrupted may be for somebody, who then stands above it.
  const isSeeThrough = isAskModal && !to.state.showsToField;
  const [showsShareBar, setShowsShareBar] = useState(isSharing);
  // Setting state while rendering makes React render again at once, before the bar is painted
  // beside an addressee. The check of showsShareBar ends the loop. It works one way: removing the
  // recipient later does not bring the bar back.
  if (showsShareBar && (itemIsrl || recipients.length > 0)) setShowsShareBar(false);

  // Without a type the reducer just stores undefined, and neither the focus nor the recipients
  // change.
  const setContentType = (type?: ChatItemContentType_Client) =>
    to.change({ type: 'contentType', contentType: type });
  // While something is being sent this returns true and does nothing else, so escape leaves the
  // screen standing. Otherwise the composer decides whether and when exits.close runs.
  const confirmExit = () => isSubmitting || composer.confirmExit(exits.close);
  // What is being sent goes on its way without the composer.
  const closeByButton = () => (isSubmitting ? exits.close() : confirmExit());
  // Looking at an item needs no confirmation where this screen outlasts the look. Elsewhere it
  // goes through the same confirmation as leaving.
  const confirmLook = (look: () => void) => (exits.outlastsLook ? look() : composer.confirmExit(look));
  const add = (agent: Agent) => {
    // In the ask modal a chosen person is not added to the question; a conversation with them is
    // opened instead.
    if (isAskModal) return void to.openConversation(agent);
    // Comes before the person is added, because the reducer's 'add' turns a search into a message,
    // and the search words are not meant as its text.
    composer.dropSearchText();
    to.add(agent);
  };

  // Lets the content type follow when the route param changes while the screen is already mounted.
  useChangeEffect(params.chatInputDefaultChatItemContentType, () =>
    setContentType(params.chatInputDefaultChatItemContentType),
  );
  useChangeEffect(isSubmitting, () => composer.showSpinner(isSubmitting));
  // Beside another pane, only a tablet's back button is for the composer wherever the focus is.
  const isBeside = useSyncExternalStore(onPanesChange, arePanesBeside);
  const isModal = isAskModal || isSheet;
  // useIsFocused stands first in the condition so that the hook is called on each render; behind
  // the && it could be skipped. A focused modal is active in any layout, whereas a plain screen on
  // iOS with panes beside it is not.
  useLayer({
    isActive: useIsFocused() && (isModal || !isBeside || Platform.OS === 'android'),
    container: isModal ? frame : undefined,
    onEscape: confirmExit,
  });
  // While sending, the message stops counting as one to be kept, unless the screen outlasts a
  // look.
  useKeptMessage(!composer.isEmpty && (exits.outlastsLook || !isSubmitting), exits, confirmExit);
  // The identity of dispatch is stable, so this runs on mount and not again with later renders.
  useEffect(() => {
    track(ITEM_NEW, ANALYTICS_ACTION_EVENTS.TRIGGERED, SOURCE);
    dispatch(orderActions.getOrderPricing({}));
  }, [dispatch]);

  // An effect event sees the latest focus and composer without being a dependency. Otherwise the
  // effect below would have to run again whenever the composer object changes, and would take the
  // focus each time.
  const moveFocus = useEffectEvent(() =>
    focus?.on === 'toField' ? toField.current?.focusInput() : composer.focus(),
  );
  // Depends on the identity of the focus record, not on its content: asking for the To-field twice
  // moves the focus twice.
  useEffect(() => {
    // After the composer, which takes the focus back when a mode was chosen.
    const timer = focus && setTimeout(() => moveFocus());
    // A newer request or an unmount cancels the move that is still waiting. Clearing an undefined
    // timer does nothing.
    return () => clearTimeout(timer);
  }, [focus]);

  // Either the To-field, or a lone close button on a bare sheet, or nothing. In search mode a
  // chosen item is opened; otherwise it becomes the addressee, after confirmLook where needed.
  // Going back from an item switches to SEARCH, which empties the addressee. A sheet on Android
  // gets no close handler here.
  const header = to.state.showsToField ? (
    <ItemSearchCreate
      ref={toField}
      {...{ recipients, isSearch }}
      isLocked={isSubmitting}
      autoFocus={params.defaultFocusOnSearchCreateToField ?? isSearch}
      placeholder={t(contentType === QUESTION ? 'untitled_new_item' : 'search_people_or_items')}
      bottomInset={composerHeight}
      titleBar={
        to.state.showsTitle && (
          <TitleBar
            itemIsrl={itemIsrl}
            title={to.state.title}
            onPress={() => to.change({ type: 'titlePressed' })}
            onViewFullItemPress={() => confirmLook(() => exits.look(itemIsrl, { refreshData: true }))}
          />
        )
      }
      onAddMember={add}
      onRemoveMember={to.remove}
      onSelectItem={(hit) => (isSearch ? to.open(hit) : to.pick(hit, confirmLook))}
      onBackPress={itemIsrl && (() => setContentType(SEARCH))}
      onBlur={() => to.change({ type: 'toFieldLeft' })}
      onClose={isSheet && !isBareSheet ? undefined : closeByButton}
    />
  ) : (
    isBareSheet && (
      <CvnPressableOpacity
        aria-label={t('close')}
        hitSlop={EXTRA_LARGE_HIT_SLOP}
        onPress={closeByButton}
        style={styles.close}
      >
        <Icon type={IconType.CLOSE} iconSize={16} />
      </CvnPressableOpacity>
    )
  );

  // Gives way as soon as an item is addressed, and is left out when sharing. The row for creating
  // a case needs both search mode and a query that is not empty, since the query becomes the
  // title.
  const body = !itemIsrl && !isSharing && (
    <View style={styles.grows}>
      {contentType === QUESTION && <ExitArea hasButton onPress={confirmExit} />}
      <NewItemBody
        {...{ query, contentType, isAskModal }}
        onAddMember={add}
        onSelectItem={to.open}
        onClose={exits.close}
        footer={
          query !== '' &&
          contentType === SEARCH && <CreateNewRow title={query} onPress={() => exits.createCase(query)} />
        }
      />
    </View>
  );

  const shareBar = showsShareBar && (
    <ShareBar
      shareUrl={params.attachedItemLink}
      shareContent={params.attachedShareContent}
      style={styles.shareBar}
      onOptionPress={({ option }) => {
        // The other options leave the bar where it is.
        if (option !== ShareBarOption.EDIT) return;
        setShowsShareBar(false);
        // The text input replaces the bar with the next render, so focusing has to wait until that
        // is done.
        setTimeout(composer.focus);
      }}
    />
  );

  // The top inset is added on a bare sheet and on an opaque ask modal; a see-through one stays
  // without it. Search mode renders no chat view, just an area to leave by. The input is disabled
  // during a pick as well as during sending, because the addressee is not settled before the pick
  // ends.
  return (
    <View
      ref={frame}
      style={[
        styles.grows,
        !isSeeThrough && styles.opaque,
        (isBareSheet || (isAskModal && !isSeeThrough)) && { paddingTop: insets.top },
      ]}
    >
      <KeyboardAvoidingView style={styles.grows}>
        <View style={styles.grows}>
          {header}
          {isSearch ? (
            <ExitArea onPress={exits.close} />
          ) : (
            <CaseWorkspaceContext value={workspace}>
              <ChatView
                ref={chat}
                style={styles.grows}
                chatUuid={chatUuid}
                contextIsrl={itemIsrl}
                customDraftUuid={draft.uuid}
                autoFocus={false}
                keyboardShouldPersistTaps="always"
                customChatBody={body}
                chatItemIdToNavigateTo={to.state.chatItemId}
                disableChatInput={isSubmitting || to.state.isPicking}
                chatInputDefaultChatItemContentType={contentType}
                chatInputChatItemContentTypeToggleOverrides={isAskModal ? ONLY_ASKING : WITH_SEARCH}
                chatInputCustomInput={shareBar}
                chatInputAddressee={addresseeOf(to.state)}
                chatInputDefaultMessage={params.defaultInputText ?? undefined}
                onChatInputSizeChange={({ size }) => setComposerHeight(size.height)}
                onChatInputMessageChange={composer.onMessageChange}
                onChatInputChatItemContentTypeChange={(chosen) => setContentType(chosen.chatItemContentType)}
                onChatInputSubmit={(submission) =>
                  // Into a chat that stands here, it has been posted already.
                  submission.wasEditing ||
                  submit(submission.submittedChatItem, chatUuid ? itemIsrl : undefined)
                }
                chatInputSelectTextOnFocus={contentType === SEARCH}
              />
            </CaseWorkspaceContext>
          )}
          <View style={styles.progress}>
            <LinearProgressBar panel={getDetailPanel()} />
          </View>
        </View>
      </KeyboardAvoidingView>
    </View>
  );
};

/**
 * The progress bar is laid over the top edge, so it takes no room from the layout, and it lets
 * touches through to the header beneath.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    grows: { flex: 1 },
    opaque: { backgroundColor: colors.primaryBackground },
    close: { alignSelf: 'flex-end', margin: spacingScale.small },
    shareBar: { paddingVertical: spacingScale[3] },
    progress: { position: 'absolute', top: 0, width: '100%', zIndex: 2, pointerEvents: 'none' },
  }) as const;
