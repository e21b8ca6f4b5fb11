/*
 * Guides a solver through one question of a case: start, reveal the findings of a training case,
 * answer, submit. The store tells how far the case has come, and from that and the question the
 * answer rules derive the editor, the header and whether the answer may be sent. useAnswer holds
 * what was typed or ticked, and useSolveRequests, which is given that answer, carries out the
 * steps. The outer component watches for edits to the question and remounts the inner one when
 * another question takes its place.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { ItemType_Client } from '@/base/enums';
import { t } from '@/base/strings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { findingIds, solveStep, unrevealedCount } from '@/domain/solving/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ItemAnonymityToggle } from '@/features/members/ItemAnonymityToggle';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { Button } from '@/ui/button/Button';
import { useFocusNet } from '@/ui/hooks/useFocusNet';
import { noOutline } from '@/ui/motion/webStyles';
import { showWarning } from '@/ui/overlay/failures';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles } from '@/ui/theme/useTheme';
import { AnswerList, CoreSynthesis } from './AnswerBody';
import {
  canSubmit,
  HEADER_LINES,
  headerOf,
  modeOf,
  optionsOf,
  revealTitle,
  wordsMissing,
} from './answerRules';
import { answerStyles } from './answerStyles';
import { BeforeStart } from './BeforeStart';
import { useAnswer } from './useAnswer';
import { ANSWER_PROMPT_SOURCE, type SolveHost, useSolveRequests } from './useSolveRequests';
import { WordsField } from './WordsField';

interface Props extends SolveHost {
  /**
   * Counts from zero; the header shows it plus one.
   */
  questionIndex: number;
  totalNumQuestions: number;
  style?: StyleProp<ViewStyle>;
  /**
   * Rendered last, below the card's own blocks.
   */
  children?: ReactNode;
}

/**
 * Requests the synthesis and reads it from the store, so the result is undefined until it has
 * arrived. The effect depends on the question's id, not on the question object, so an edit to the
 * same question does not request it again.
 */
const useCoreSynthesis = ({ itemIsrl: contextIsrl, question }: SolveHost) => {
  const dispatch = useDispatch();
  const questionId = question?.id;
  useEffect(() => {
    if (questionId)
      dispatch(insightActions.getQuestionSynthesis({ contextIsrl, questionId, coreOnly: true }));
  }, [dispatch, contextIsrl, questionId]);
  return useSelector(
    (state: AppState) => insightSelectors.synthesisCoreForQuestion(state, { contextIsrl, questionId })?.text,
  );
};

const QuestionPrompt = ({ questionIndex, totalNumQuestions, ...host }: Props) => {
  const { itemIsrl, question } = host;
  const styles = useStyles(answerStyles);
  const flags = useFeatureFlags({ itemIsrl });
  const itemType = useSelector((state: AppState) => itemSelectors.itemType(state, { itemIsrl }));
  // Every step other than GET_STARTED counts as started.
  const isStarted = useSelector(
    (state: AppState) => solveStep(state, { itemIsrl }) !== SolveStep.GET_STARTED,
  );
  const findingCount = useSelector((state: AppState) => findingIds(state, { itemIsrl }).length);
  // With 5 findings of which 2 are unrevealed, this gives 3.
  const revealedCount = findingCount - useSelector((state: AppState) => unrevealedCount(state, { itemIsrl }));
  const synthesis = useCoreSynthesis(host);

  const isTrainingCase = itemType === ItemType_Client.TRAINING_CASE;
  const isInsightCase = itemType === ItemType_Client.INSIGHT_CASE;
  // The one input for modeOf, headerOf and canSubmit. All three get the same object, so editor,
  // title and send button cannot disagree about the state of the case.
  const situation = { question, isStarted, isTrainingCase, allowsReply: flags.SOLVE_FREEFORM };
  const mode = modeOf(situation);
  const header = headerOf(situation, {
    index: questionIndex,
    total: totalNumQuestions,
    hasSynthesis: Boolean(synthesis),
  });

  // isReply has to follow the mode, because the card shows either the list or the reply and the
  // answer must come from the one that is shown.
  const answer = useAnswer({ itemIsrl, question, isReply: mode === 'reply', isStarted, revealedCount });
  const { list, setList, reply, explanation } = answer;
  const requests = useSolveRequests(host, answer);
  const editable = !requests.isSubmitting;
  const hasTicked = Object.values(list.entityNameClientIdToMetadataMap).some((row) => row?.isSelected);
  const isReady = canSubmit(situation, { hasTicked, reply, explanation });
  // Whoever hides their name must not be seen with it because they were quick.
  const isHiding = useSelector((state: AppState) =>
    itemSettingSelectors.isNameBeingHidden(state, { itemIsrl }),
  );
  // Shared by the send icons and the submit button, so that none of them can send while the name
  // is still being hidden.
  const send = { isEnabled: isReady && !isHiding, onPress: requests.submit };

  // Whoever ticks an option has started.
  const startIfNotYet = useEffectEvent(() => isStarted || requests.start());
  // A question with options shows its list before the start, so an answer can become ready that
  // early. The effect event reads the latest isStarted and requests, which lets the effect run
  // when isReady changes and not on every render.
  useEffect(() => {
    if (isReady) startIfNotYet();
  }, [isReady]);

  // With 3 findings and 1 revealed, 1 < 3 holds and the button reveals the next one. Once 3 are
  // revealed it turns into "submit". Other kinds of case never have to reveal.
  const mustReveal = isTrainingCase && revealedCount < findingCount;
  const mayAnswer = isStarted && (isTrainingCase || isInsightCase);
  // The explanation is asked for after the last finding is revealed, not in between.
  const showsRationale = mayAnswer && !mustReveal && Boolean(question?.askForRationale);
  // Where the explanation shows, its field has the send icon and no button is needed. The same
  // goes for a reply in an insight case. A training case that still has findings to reveal gets
  // the button even if the question asks for an explanation.
  const hasButton = mayAnswer && !showsRationale && (isTrainingCase || mode === 'list');
  // The text changes when the case starts and when the last finding is revealed, the moments at
  // which the card swaps its buttons.
  const net = useFocusNet(`${isStarted} ${mustReveal}`, questionIndex > 0);

  // The reply field has no send icon while findings remain or an explanation is asked for, as
  // something else must be done first. The explanation of a training case shows no countdown,
  // because canSubmit does not require one there. Without a question, onStart is undefined and
  // BeforeStart leaves out its start button.
  return (
    <View ref={net} tabIndex={-1} style={[styles.prompt, noOutline, host.style]}>
      {header ? (
        <Text
          role="heading"
          aria-level={2}
          type={TextClass.p3}
          isBold
          numberOfLines={HEADER_LINES}
          ellipsizeMode="middle"
        >
          {header}
        </Text>
      ) : null}
      {mode === 'list' && <AnswerList {...{ list, setList, question, isInsightCase }} />}
      {mode === 'reply' && synthesis ? <CoreSynthesis text={synthesis} /> : null}
      {mode === 'reply' && (
        <WordsField
          value={reply}
          editable={editable}
          onChangeText={answer.setReply}
          placeholder={t('solve_case_reply_placeholder')}
          wordsMissing={wordsMissing(reply)}
          send={question?.askForRationale || mustReveal ? undefined : send}
        />
      )}
      {!isStarted && (
        <BeforeStart
          {...{ itemIsrl, isTrainingCase, isInsightCase }}
          onStart={question && requests.start}
          onBypass={requests.bypass}
          onSkip={requests.skip}
        />
      )}
      {showsRationale && (
        <View style={styles.rationale}>
          <WordsField
            testID={TestId.EXPLANATION_TEXT_INPUT}
            value={explanation}
            editable={editable}
            onChangeText={answer.setExplanation}
            placeholder={t('solve_case_answer_explanation_placeholder')}
            wordsMissing={isTrainingCase ? 0 : wordsMissing(explanation)}
            send={send}
          />
        </View>
      )}
      {hasButton && (
        // "Submit" is a new button without the focus: a key that is pressed once too often must not send.
        <View key={String(mustReveal)} testID={mustReveal ? TestId.REVEAL_NEXT : TestId.SUBMIT_ANSWER}>
          <Button
            title={mustReveal ? revealTitle(revealedCount, findingCount) : t('submit')}
            isDisabled={!mustReveal && !send.isEnabled}
            onPress={mustReveal ? requests.reveal : requests.submit}
            containerStyle={styles.wide}
          />
        </View>
      )}
      {isStarted && flags.SOLVE_ANONYMITY && (
        <View style={[styles.foot, styles.slimFoot]}>
          <ItemAnonymityToggle
            itemIsrl={itemIsrl}
            text={t('solve_case_post_anonymously')}
            textSize={TextClass.p5}
            iconSize={20}
            switchScale={0.6}
            switchTranslateX={16}
            switchMarginVertical={-3}
            analyticsLocation={ANSWER_PROMPT_SOURCE}
          />
        </View>
      )}
      {host.children}
    </View>
  );
};

/** Its author may change or remove a question while it is being answered. */
const useChangeNotice = ({ itemIsrl: contextIsrl, question }: SolveHost) => {
  // The store is read inside the effect and not subscribed to, so other changes in it do not
  // render the card again.
  const store = useStore<AppState>();
  // Title and options are joined into one string, so that the effect compares content; a new
  // question object with the same words triggers nothing.
  const text = question && `${question.title}\n${optionsOf(question)}`;
  // Starts with the current values, so the first run finds no edit.
  const known = useRef({ id: question?.id, text });
  // The old values are taken out before the new ones are stored, so an edit is reported once. The
  // same id with another text means that the question was edited. If the id changed, the old
  // question is looked up: when it is still in the store the solver has just moved on and nothing
  // is shown, and when it is gone it was removed.
  useEffect(() => {
    const { id, text: before } = known.current;
    known.current = { id: question?.id, text };
    if (question?.id === id && text !== before)
      showWarning(t('question_changed_title'), t('question_changed_desc'));
    else if (id && !insightSelectors.questionForId(store.getState(), { contextIsrl, questionId: id }))
      showWarning(t('question_removed_title'), t('question_removed_desc'));
  }, [store, contextIsrl, question?.id, text]);
};

/** The card in which a solver starts a case and answers one question. Each question begins from its own answer. */
export const SolveCaseAnswerPrompt = (props: Props) => {
  // Must stay outside QuestionPrompt: the key remounts that component when the id changes, and a
  // ref kept in there would lose the previous question.
  useChangeNotice(props);
  return <QuestionPrompt key={props.question?.id} {...props} />;
};
