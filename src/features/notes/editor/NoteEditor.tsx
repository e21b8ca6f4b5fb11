/*
 * Hosts the editor's page and connects it to the app around it. `useEditorPage` holds the state of
 * the conversation and supplies the operations, the sender and the props for the frame; this
 * component adds the toolbars, the handle for its parent and the reaction to the app's state.
 * Flags reported by the page flow into the toolbars, and their buttons flow back as operations.
 * Blurring runs through a single function, so the toolbar and the page's focus go together.
 */
import { useEffect, useImperativeHandle } from 'react';
import { Platform, View } from 'react-native';
import { useSelector } from 'react-redux';
import { onAppStateChange } from '@/base/device/appState';
import { AppStateStatusEnum } from '@/base/platform';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { isOffline as selectIsOffline } from '@/runtime/store/connectivity';
import type { AppState } from '@/runtime/store/state';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { staysAtTop } from '@/ui/motion/webStyles';
import { CVN_SUPERIMPOSER_REF } from '@/ui/overlay/CvnSuperimposer';
import { CyclingEllipsesText } from '@/ui/progress/CyclingEllipsesText';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_DEFAULT_THIN } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { EditorFrame } from './EditorFrame';
import { isEditorInReach } from './frame';
import { NoteEditorToolbar, type NoteEditorToolbarProps } from './NoteEditorToolbar';
import { WEBVIEW_MESSAGE_NAMES as NAMES } from './protocol';
import type { NoteEditorProps } from './types';
import { useEditorPage } from './useEditorPage';
import { TOOLBAR_HEIGHT, useKeyboardToolbar } from './useKeyboardToolbar';

const LoadingText = () => {
  const styles = useStyles(getStyles);
  return (
    <Text role="status" type={TextClass.p3} style={styles.loading}>
      {t('loading_note_editor')}
      <CyclingEllipsesText type={TextClass.p3} style={styles.loading} />
    </Text>
  );
};

/** Edits a case's note in the service's own page, and lends that page what only the app can do. */
export const NoteEditor = ({ ref, ...props }: NoteEditorProps) => {
  const {
    itemIsrl,
    useToolbar = true,
    disabled = false,
    toolbarSuperimposerRef = CVN_SUPERIMPOSER_REF,
  } = props;
  const styles = useStyles(getStyles);
  // The first id is picked inside the selector, so a new list with the same first id causes no
  // redraw. An empty list gives undefined.
  const primaryUuid = useSelector(
    (state: AppState) => itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl })[0],
  );
  // Matters just while the page is loading: the frame is then taken away and mounted afresh when
  // the connection returns. A page that has loaded keeps its frame offline.
  const isOffline = useSelector(selectIsOffline);
  // An empty id falls back to the item's primary note as well, not just a missing one.
  const noteUuid = props.noteIsrl?.objectUuid || primaryUuid;
  // `blur` is declared further down. The arrow function looks it up when called; passing it
  // directly would throw here.
  const page = useEditorPage(props, noteUuid, () => blur());
  const { operations, send, frame } = page;

  // `own` is spread last, so each of the two toolbars can add to the shared buttons or override
  // them.
  const drawToolbar = (own: NoteEditorToolbarProps) => (
    <NoteEditorToolbar
      toolbarFlags={page.toolbarFlags}
      onPressMedia={operations.openImagePicker}
      onPressIndent={operations.indent}
      onPressDedent={operations.dedent}
      onPressUndo={operations.undo}
      onPressRedo={operations.redo}
      {...own}
    />
  );
  // The flags go in as text, so equal flags compare as equal even if their object is new.
  const { showToolbar, hideToolbar } = useKeyboardToolbar({
    host: toolbarSuperimposerRef,
    isWanted: useToolbar && page.isFocused,
    version: JSON.stringify(page.toolbarFlags),
    draw: () =>
      drawToolbar({
        dividerSpacing: spacingScale[4],
        iconSpacing: spacingScale[3],
        onPressDismissKeyboard: () => blur(),
        contentContainerStyle: styles.onKeyboard,
      }),
  });
  // Hides the toolbar and then tells the page to give up its focus. The toolbar's dismiss button,
  // the parent's handle, the app's state changes and `useEditorPage` all come through here.
  const blur = useStableCallback((): void => {
    hideToolbar();
    send(NAMES.KBT_BLUR);
  });

  // The operations are spread first, so the functions named after them win. `reload` looks up the
  // frame when called and does nothing while there is none.
  useImperativeHandle(
    ref,
    () => ({ ...operations, blur, showToolbar, hideToolbar, reload: () => frame.current?.reload() }),
    [operations, blur, showToolbar, hideToolbar, frame],
  );

  // The value returned by `onAppStateChange` serves as the effect's cleanup.
  useEffect(
    () =>
      onAppStateChange((state) => {
        // Any state other than active takes the path below, so a passing inactive state also blurs
        // the page and makes it read-only.
        if (state === AppStateStatusEnum.ACTIVE) return send(NAMES.EDITOR_RELOAD_CASE);
        blur();
        send(NAMES.ITEM_SET_READONLY, { readOnly: true });
      }),
    [blur, send],
  );

  // Kept below the hooks, whose order must not depend on whether the login or the note id is there
  // yet.
  if (!page.login || !noteUuid) return null;
  if (!isEditorInReach) return <Text type={TextClass.p3}>{t('note_editor_out_of_reach')}</Text>;
  // In a browser a keyboard may never come up for the toolbar to stand on.
  const hasOwnToolbar = useToolbar && !disabled && !page.isLoading && Platform.OS === 'web';
  // A page that could not be fetched would not be tried again.
  const hasFrame = !(isOffline && page.isLoading);
  return (
    <View style={props.style}>
      <Text type={TextClass.p6} isBold style={styles.caption}>
        {t('note_editor_work_in_progress')}
      </Text>
      {page.isLoading && <LoadingText />}
      {hasOwnToolbar && drawToolbar({ hideDismissKeyboard: true, style: [styles.abovePage, staysAtTop] })}
      {hasFrame && <EditorFrame {...page.frameProps} ref={frame} login={page.login} disabled={disabled} />}
    </View>
  );
};

/**
 * The toolbar above the page gets a fixed height and must not grow as a scroll view would. Its
 * layer and solid background keep the page from showing through while the toolbar stays at the
 * top.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    caption: { marginBottom: spacingScale[1], letterSpacing: 0.5, color: colors.red },
    loading: { fontStyle: 'italic', color: colors.placeholder },
    onKeyboard: { paddingHorizontal: spacingScale[2] },
    abovePage: {
      flexGrow: 0,
      height: TOOLBAR_HEIGHT,
      zIndex: 1,
      borderBottomWidth: BORDER_DEFAULT_THIN,
      borderBottomColor: colors.divider,
      backgroundColor: colors.primaryBackground,
    },
  }) as const;
