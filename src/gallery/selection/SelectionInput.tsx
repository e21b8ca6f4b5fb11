/*
 * Lets a user tick given options and, if allowed, add answers of their own. One state holds the
 * options together with the selected indices, and each time it is set an effect reports the chosen
 * answers. Typing swaps the options for search results, and a newline submits the typed text. Hits
 * and typed answers take the same path: they are appended as selected options, the field is
 * emptied and the options come back.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type FlatList, Keyboard, StyleSheet, View } from 'react-native';
import { comparable } from '@/base/comparable';
import { SCROLL_TO_END_DELAY } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ontologySearchApi } from '@/domain/search/service';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { useComponentMeasure } from '@/ui/card/useComponentMeasure';
import { MAX_CARDVIEW_SCROLL_VIEW_HEIGHT } from '@/ui/dimensions';
import { TextInput } from '@/ui/input/TextInput';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { AnswerSearchList, type AnswerSearchListProps } from './AnswerSearchList';
import { OptionList, type OptionNaming } from './OptionList';
import { type Answer, type Limits, preselectedIndices, toggled } from './selectionRules';

const MAX_HEIGHT_OVER_KEYBOARD = 200;

export interface SelectionInputProps
  extends Limits,
    OptionNaming,
    Pick<AnswerSearchListProps, 'searchUrl' | 'body'> {
  /** Another list drops the added answers and starts the selection anew. */
  answerTypeOptions: readonly Answer[];
  preselectedAnswers?: readonly Answer[];
  /** The field by which preselected answers are found among the options; without it, only the same record is. */
  comparatorKey?: keyof Answer;
  allowCustom?: boolean;
  /**
   * May return null to turn the text down; nothing is added then, and both the text and the search
   * stay.
   */
  freeformConstructor(typed: { name: string }): Answer | null;
  /** Hears of all selected answers, in the order of picking: at the start, and whenever they are set. */
  onChangeAnswers(answers: Answer[]): void;
  onShowingSearchResults?(isShowing: boolean): void;
  setHeight?(height: number): void;
}

/**
 * Keeps the list it was given next to the grown one, to notice when the parent passes another. The
 * comparison is by identity, so a parent that builds the array in each render would discard the
 * user's picks every time.
 */
const useChoice = (props: SelectionInputProps) => {
  const { answerTypeOptions: given, preselectedAnswers, comparatorKey } = props;
  // Preselected answers are read only here, so changing them alone has no effect until another
  // list arrives.
  const begin = () => ({
    given,
    options: given,
    selected: preselectedIndices(given, preselectedAnswers, comparatorKey) as readonly number[],
  });
  const [choice, setChoice] = useState(begin);
  // Setting state while rendering makes React render again at once, before the children could draw
  // old indices against the new list.
  if (choice.given !== given) setChoice(begin());

  // Calls the newest callback without being a dependency, so a parent that passes a new function
  // on each render causes no extra reports.
  const report = useEffectEvent(props.onChangeAnswers);
  useEffect(() => {
    // An index without an option is left out.
    report(choice.selected.flatMap((index) => choice.options[index] ?? []));
  }, [choice]);

  // Options are only ever added at the end, so existing indices stay right. With three options, an
  // added answer gets index 3, the old length.
  const { options, selected } = choice;
  return {
    options,
    selected,
    toggle: (index: number) => {
      const next = toggled(selected, index, props);
      // A refused press gives nothing to set, so there is no report either.
      if (next) setChoice({ given, options, selected: next });
    },
    /** What the user adds is selected, whatever the limit. */
    append: (answer: Answer) =>
      setChoice({ given, options: [...options, answer], selected: [...selected, options.length] }),
  };
};

/** The search service learns which of its hits was taken, and only once. */
const logged = (answer: Answer): Answer => {
  const { loggingUrl } = answer;
  if (!loggingUrl) return answer;
  // Put off until the current handler is done, so logging does not hold up adding the answer.
  setTimeout(() => ontologySearchApi.logSearchResult(loggingUrl));
  // A copy, so the hit in the search results is not altered.
  return { ...answer, loggingUrl: null };
};

const refuseDuplicate = () =>
  CvnAlertModal.alert(t('answers_already_exists'), null, [
    { title: t('okay'), type: ButtonClass.primary, onPress: CvnAlertModal.dismiss },
  ]);

/** Options to tick, and a field for answers of one's own, typed or found by search. */
export const SelectionInput = (props: SelectionInputProps) => {
  const { blue } = useTheme().colors;
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const { options, selected, toggle, append } = useChoice(props);
  const [customText, setCustomText] = useState('');
  const [isSearching, setIsSearching] = useState(false);
  const list = useRef<FlatList<Answer>>(null);
  const box = useRef<View>(null);
  const [layout, onLayout] = useComponentMeasure(box);

  // Only a new measurement reports the height; a new `setHeight` alone does not.
  const reportHeight = useEffectEvent((height: number) => props.setHeight?.(height));
  useEffect(() => {
    if (layout) reportHeight(layout.height);
  }, [layout]);

  // The parent hears of every switch, also when the value is the same as before, as with each
  // typed letter.
  const showSearch = (isShowing: boolean) => {
    setIsSearching(isShowing);
    props.onShowingSearchResults?.(isShowing);
  };

  // Serves search hits and typed answers alike, and null ends it before anything changes.
  const add = (answer: Answer | null) => {
    if (!answer) return;
    append(logged(answer));
    setCustomText('');
    showSearch(false);
    // The option list is not mounted during a search, so scrolling has to wait until it is back
    // and holds the new row. The ref is null if it has gone again by then.
    setTimeout(() => list.current?.scrollToEnd(), SCROLL_TO_END_DELAY);
  };

  // The field is multiline, so the return key arrives as a newline in the text. Such text is never
  // stored: after 'Migraine', the value 'Migraine\n' submits the stored 'Migraine'. With nothing
  // stored it is ignored.
  const onChangeText = (text: string) => {
    if (!text.includes('\n')) {
      setCustomText(text);
      showSearch(true);
    } else if (customText) {
      // Names are compared in their `comparable` form, against added answers too. A duplicate
      // leaves the text in the field, so it can still be edited.
      const isKnown = options.some(({ name }) => comparable(name) === comparable(customText));
      if (isKnown) refuseDuplicate();
      else add(props.freeformConstructor({ name: customText }));
    }
  };

  // The typed text stays in the field, and the next change to it opens the search again.
  const cancel = () => {
    Keyboard.dismiss();
    showSearch(false);
  };

  // The box gets a lower height limit while the keyboard shows. Only a limit of exactly 1 makes
  // the options radio buttons.
  return (
    <View
      ref={box}
      onLayout={onLayout}
      style={{ maxHeight: isKeyboardShowing ? MAX_HEIGHT_OVER_KEYBOARD : MAX_CARDVIEW_SCROLL_VIEW_HEIGHT }}
    >
      {isSearching ? (
        <>
          <CvnPressableOpacity testID="Cancel" onPress={cancel} style={styles.cancel}>
            <Text type={TextClass.p3} isBold style={{ color: blue }}>
              {t('cancel')}
            </Text>
          </CvnPressableOpacity>
          <AnswerSearchList
            searchUrl={props.searchUrl}
            body={props.body}
            searchTerm={customText}
            onSelectResult={add}
          />
        </>
      ) : (
        <OptionList
          ref={list}
          options={options}
          selected={selected}
          isSingleChoice={props.maxAnswers === 1}
          onToggle={toggle}
          optionNameExtractor={props.optionNameExtractor}
          keyExtractor={props.keyExtractor}
        />
      )}
      {props.allowCustom && (
        <TextInput
          testID="SelectionInput"
          multiline
          textType={TextClass.p3}
          aria-label={t('answers_add_custom')}
          placeholder={t('answers_add_custom')}
          value={customText}
          onChangeText={onChangeText}
          style={styles.field}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  cancel: { alignSelf: 'flex-end', paddingVertical: spacingScale[2] },
  field: { paddingVertical: spacingScale[3] },
});
