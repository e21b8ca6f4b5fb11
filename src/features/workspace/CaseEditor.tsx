/*
 * Lays out the editor of a case: title, tags, note and questions in one scrolling list, with a bar
 * over its lower end. What is shown comes from selectors on the store, while this component keeps
 * the measured heights, the drag state and the key of the question added last. Rows ask to be
 * scrolled into view through a reveal function, which works from those heights. A case without
 * written questions shows a placeholder row, and that becomes a real question through the same
 * path as the add button.
 */
import { type Ref, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { shallowEqual, useDispatch, useSelector, useStore } from 'react-redux';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { NoteEditor } from '@/features/notes/editor/NoteEditor';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { TagInputWidget } from '@/features/tags/TagInputWidget';
import type { ISRL } from '@/models/isrl';
import type { Question } from '@/models/question';
import type { AppState } from '@/runtime/store/state';
import { useComponentHeight } from '@/ui/hooks/sizes';
import type { ContentPillInputHandle } from '@/ui/input/ContentPillInputWidget';
import { TextInput } from '@/ui/input/TextInput';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useSinglePress } from '@/ui/press/doublePress';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { TITLE_FIELD } from './CreateCaseQuestion';
import { EditorBar } from './EditorBar';
import { QuestionRows, type Reveal } from './QuestionRows';
import { hasTitle, newQuestion } from './questionRules';
import { saveCase } from './saveCase';
import { useCaseTags } from './useCaseTags';
import { useCaseTitle } from './useCaseTitle';

interface Props {
  itemIsrl: ISRL;
  noteEditorRef: Ref<NoteEditorHandle>;
  onClose(): void;
}

const TitleField = ({ itemIsrl }: Pick<Props, 'itemIsrl'>) => (
  <TextInput
    {...TITLE_FIELD}
    aria-label={t('title')}
    placeholder={t('create_case_title_placeholder')}
    textType={TextClass.p2}
    {...useCaseTitle(itemIsrl)}
    style={useStyles(getStyles).row}
  />
);

/**
 * Tags are saved with each update of the input, and text still in the field is submitted when the
 * row goes away. The row also keeps itself visible above the iOS keyboard.
 */
export const TagRow = ({ itemIsrl, reveal }: { itemIsrl: ISRL; reveal: Reveal }) => {
  const styles = useStyles(getStyles);
  const row = useRef<View>(null);
  // A ref, because the keyboard callback needs the current value and nothing is drawn from it.
  const hasFocus = useRef(false);
  const [tags, save] = useCaseTags(itemIsrl);
  const { getState } = useStore<AppState>();
  const field = useRef<ContentPillInputHandle>(null);
  // On a phone, going back leaves the focus in the field. The editor also closes with the login, or the right to edit.
  const leave = useEffectEvent((entry: ContentPillInputHandle | null) => {
    // The right to edit is read from the store at the moment of leaving, since a rendered value
    // could be out of date by then.
    if (itemSettingSelectors.isCollaboratorOrHigher(getState(), { itemIsrl })) entry?.submit();
  });
  useEffect(() => {
    // The handle is taken at mount, because React has already cleared the ref when this cleanup
    // runs on unmounting.
    const entry = field.current;
    return () => leave(entry);
  }, []);
  const keepInView = () => {
    if (IS_PLATFORM_IOS && hasFocus.current) reveal(row, -spacingScale[7]);
  };
  // Focus and keyboard come in either order. If the keyboard appears after the focus, this
  // callback reveals the row; if it was already up, the focus handler does.
  const { isKeyboardShowing } = useIsKeyboardShowing({ onDidShow: keepInView });
  return (
    <View
      ref={row}
      style={styles.row}
      onFocus={() => {
        hasFocus.current = true;
        if (isKeyboardShowing) keepInView();
      }}
      onBlur={() => {
        hasFocus.current = false;
      }}
    >
      <TagInputWidget ref={field} leavesNew tags={tags} onUpdate={(update) => save(update.tags)} />
    </View>
  );
};

/** Title, tags, findings and questions of a case. It lies over the chat. */
export const CaseEditor = ({ itemIsrl, noteEditorRef, onClose }: Props) => {
  const styles = useStyles(getStyles);
  const list = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const [height, onLayout] = useComponentHeight();
  // Reported by the bar itself. It pads the end of the list, so the last row can be scrolled clear
  // of the bar, and it raises the rows that are revealed above it.
  const [barHeight, setBarHeight] = useState(0);
  // Scrolling is off while a question is dragged, so that the list does not move along with the
  // gesture.
  const [isDragging, setIsDragging] = useState(false);
  // The uuid of the question last added with the button, whose row asks for the focus. A
  // placeholder that becomes real is not recorded here.
  const [addedKey, setAddedKey] = useState<string>();
  // Undefined when the case has no primary note.
  const noteIsrl = useSelector(
    (state: AppState) => itemSelectors.primaryNoteIsrlsForItem(state, { itemIsrl })[0],
  );
  // A discussion has no title field of its own here, so the note editor shows its title instead.
  const isDiscussion = useSelector((state: AppState) =>
    itemSettingSelectors.isDiscussion(state, { itemIsrl }),
  );
  const isDraft = useSelector((state: AppState) => itemSettingSelectors.isDraft(state, { itemIsrl }));

  // Scrolls until the lower edge of the row meets the lower edge of the editor, shifted by the
  // offset; a negative offset leaves room below. With top 700, row height 50, editor height 500
  // and offset -20 the list goes to 270, which puts the row's lower edge at 480. Near the top the
  // result would be negative, so it stops at 0.
  const reveal: Reveal = (row, offset) => {
    if (!content.current) return;
    // Measured against the content and not the window, so the position does not depend on how far
    // the list is scrolled.
    row.current?.measureLayout(content.current, (_x, top, _width, rowHeight) =>
      list.current?.scrollTo({ y: Math.max(top + rowHeight - height - offset, 0) }),
    );
  };
  // Subtracting the bar's height scrolls that much further: with a bar of 60 and no other offset,
  // the row ends 60 above the lower edge.
  const revealAboveBar: Reveal = (row, offset) => reveal(row, offset - barHeight);

  const dispatch = useDispatch();
  const written = (state: AppState) => insightSelectors.writtenQuestions(state, { itemIsrl });
  // The mapping makes a new array on each run, so the entries are compared; otherwise every change
  // in the store would render the editor again.
  const uuids = useSelector(
    (state: AppState) => written(state).map(({ clientGeneratedUuid }) => clientGeneratedUuid),
    shallowEqual,
  );
  // This is also true of an empty list, so the add button checks the number of questions as well.
  const areTitled = useSelector((state: AppState) => written(state).every(hasTitle));
  // It has the uuid that the real question will have, so its field stays while that is made.
  const [placeholder] = useState(() => newQuestion(itemIsrl, 0));
  // The question goes into the store before the save, which is given only the case. The
  // placeholder's row can call this only while there are no written questions.
  const make = (question: Question) => {
    dispatch(insightActions.addQuestion(itemIsrl, question));
    saveCase(itemIsrl);
  };
  const add = useSinglePress(() => {
    // The count is the next index from zero: after two questions the new one gets 2, just as the
    // placeholder gets 0.
    const question = newQuestion(itemIsrl, uuids.length);
    // Set before the store changes, so that the new row mounts with autoFocus already on.
    setAddedKey(question.clientGeneratedUuid);
    make(question);
  });

  return (
    <View onLayout={onLayout} style={styles.editor}>
      <ScrollView ref={list} scrollEnabled={!isDragging} keyboardShouldPersistTaps="handled">
        <View ref={content} style={[styles.content, { paddingBottom: barHeight + spacingScale.standard }]}>
          {!isDiscussion && <TitleField itemIsrl={itemIsrl} />}
          <TagRow itemIsrl={itemIsrl} reveal={reveal} />
          <NoteEditor
            ref={noteEditorRef}
            itemIsrl={itemIsrl}
            noteIsrl={noteIsrl}
            hideTitle={!isDiscussion}
            useToolbar
            style={styles.row}
          />
          <Text type={TextClass.p5} isBold role="heading" aria-level={2} style={styles.row}>
            {t('questions').toUpperCase()}
          </Text>
          {(uuids.length > 0 ? uuids : [placeholder.clientGeneratedUuid]).map((uuid) => (
            <QuestionRows
              key={uuid}
              {...{ itemIsrl, uuid, setIsDragging }}
              onMake={uuids.length > 0 ? undefined : () => make(placeholder)}
              autoFocus={uuid === addedKey}
              reveal={revealAboveBar}
            />
          ))}
          {isDraft && uuids.length > 0 && areTitled && (
            <CvnPressableOpacity onPress={add} style={styles.row}>
              <Text type={TextClass.p3} style={styles.add}>
                {t('create_case_question_add_new')}
              </Text>
            </CvnPressableOpacity>
          )}
        </View>
      </ScrollView>
      <EditorBar {...{ itemIsrl, onClose }} onHeight={setBarHeight} />
    </View>
  );
};

/**
 * The editor fills its parent and has an opaque background, so what lies under it does not show
 * through.
 */
const getStyles = ({ colors }: Theme) => ({
  editor: {
    ...commonStyles.fullAbsolute,
    overflow: 'hidden' as const,
    backgroundColor: colors.primaryBackground,
  },
  content: { gap: spacingScale.small, paddingTop: spacingScale.small },
  row: { marginHorizontal: spacingScale.standard },
  add: { color: colors.placeholder },
});
