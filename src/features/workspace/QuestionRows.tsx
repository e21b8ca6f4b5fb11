import { type RefObject, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_ANSWER_CHOICES, CREATE_CASE_QUESTION } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import type { ISRL } from '@/models/isrl';
import { type Question, withOptions } from '@/models/question';
import type { RidadSemantic } from '@/models/semantic';
import type { AppState } from '@/runtime/store/state';
import { TextClass } from '@/ui/text/textClasses';
import { useWorkspaceTrack } from './analytics';
import { _areAnswerOptionsEquivalent, withUnchanged } from './answerOptions';
import { CreateCaseAnswerOptions } from './CreateCaseAnswerOptions';
import { CreateCaseQuestion } from './CreateCaseQuestion';
import { FollowingEditor } from './FollowingEditor';
import { hasTitle } from './questionRules';
import { saveCase } from './saveCase';

/** Scrolls so that a row's lower edge stands `offset` below the list's. */
export type Reveal = (row: RefObject<View | null>, offset: number) => void;

interface OfQuestion {
  itemIsrl: ISRL;
  uuid?: string;
}

interface Props extends OfQuestion {
  /** For a question that is only made once somebody goes into its field. */
  onMake?(): void;
  autoFocus: boolean;
  reveal: Reveal;
  setIsDragging(isDragging: boolean): void;
}

const { UPDATED } = ANALYTICS_ACTION_EVENTS;
const NO_OPTIONS: RidadSemantic[] = [];

const find = (state: AppState, { itemIsrl, uuid }: OfQuestion) =>
  insightSelectors
    .writtenQuestions(state, { itemIsrl })
    .find(({ clientGeneratedUuid }) => clientGeneratedUuid === uuid);

/** What is typed is kept at once, and sent when its field is left. */
const useWriting = <Value,>(
  of: OfQuestion,
  textWith: (value: Value, question: Question) => Partial<Question>,
) => {
  const store = useStore<AppState>();
  return (before: Value, after: Value) => {
    const question = find(store.getState(), of);
    if (!question) return;
    const change = [textWith(before, question), textWith(after, question)] as const;
    store.dispatch(insightActions.writeQuestion(of.itemIsrl, question, ...change));
  };
};

const isSameTitle = (one: string, other: string) => one.trim() === other.trim();

const TitleRow = ({ onMake, autoFocus, ...of }: Pick<Props, keyof OfQuestion | 'onMake' | 'autoFocus'>) => {
  const trackEvent = useWorkspaceTrack(of.itemIsrl);
  const title = useSelector((state: AppState) => find(state, of)?.title ?? '');
  const write = useWriting(of, (text: string) => ({ title: text }));
  return (
    <FollowingEditor value={title} isSame={isSameTitle} onWrite={write}>
      {(tell) => (
        <CreateCaseQuestion
          questionTitle={title}
          questionTitlePlaceholder={onMake && t('create_case_question_add_new')}
          textType={TextClass.p3}
          autoFocus={autoFocus}
          onBegin={onMake}
          onChangeTitle={tell}
          onUpdateQuestionTitle={(left) => {
            tell(left);
            trackEvent(CREATE_CASE_QUESTION, UPDATED, { title: left });
            saveCase(of.itemIsrl);
          }}
        />
      )}
    </FollowingEditor>
  );
};

const ChoiceRows = ({
  reveal,
  setIsDragging,
  ...of
}: Pick<Props, keyof OfQuestion | 'reveal' | 'setIsDragging'>) => {
  const rows = useRef<View>(null);
  const isChanged = useRef(false);
  const trackEvent = useWorkspaceTrack(of.itemIsrl);
  const options = useSelector((state: AppState) => find(state, of)?.answerType?.options ?? NO_OPTIONS);
  const write = useWriting(of, (choices: RidadSemantic[], { answerType }) => ({
    answerType: withOptions(answerType, choices),
  }));
  const leave = () => {
    if (!isChanged.current) return;
    isChanged.current = false;
    trackEvent(CREATE_CASE_ANSWER_CHOICES, UPDATED);
    saveCase(of.itemIsrl);
  };
  return (
    <View ref={rows} style={styles.choices}>
      <FollowingEditor<RidadSemantic[]>
        value={options}
        isSame={_areAnswerOptionsEquivalent}
        onWrite={(before, after) => {
          isChanged.current = true;
          // What the service has made of them since, such as by an earlier change, is no news to whoever is in the list.
          const seen = withUnchanged(options, before);
          write(seen, withUnchanged(seen, after));
        }}
      >
        {(tell) => (
          <CreateCaseAnswerOptions
            showAnswerOptions
            answerOptions={options}
            onChangeOptions={tell}
            onUpdateAnswerOptions={leave}
            textType={TextClass.p4}
            useShowMoreContentsIndicator={false}
            onDragBegin={() => setIsDragging(true)}
            onDragEnd={() => setIsDragging(false)}
            onInputFocus={({ yOffset }) => reveal(rows, yOffset.bottom - 4 * spacingScale.standard)}
          />
        )}
      </FollowingEditor>
    </View>
  );
};

/** A question of the case editor, with its choices. */
export const QuestionRows = ({ onMake, autoFocus, reveal, setIsDragging, ...of }: Props) => (
  <View style={styles.row}>
    <TitleRow {...of} onMake={onMake} autoFocus={autoFocus} />
    {useSelector((state: AppState) => hasTitle(find(state, of) ?? {})) && (
      <ChoiceRows {...of} reveal={reveal} setIsDragging={setIsDragging} />
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { marginHorizontal: spacingScale.standard },
  choices: { marginTop: spacingScale[2] },
});
