import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { ItemType_Client } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { insightSelectors } from '@/domain/insights/selectors';
import { counterOf, HEADER_LINES } from '@/features/answering/answerRules';
import type { ISRL } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';
import { LineCounter } from '@/ui/text/LineCounter';
import { Text } from '@/ui/text/Text';
import { getDefaultBoldnessForIsBold, TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import type { CaseFacts } from './useCaseFacts';

const Question = ({ children }: { children: string }) => (
  <Text role="heading" aria-level={2} type={TextClass.p3} isBold style={style}>
    {children}
  </Text>
);

/** The answer card is as wide as the page, and so cuts what takes more lines here. */
const QuestionIfCut = ({ children }: { children: string }) => {
  const [lines, setLines] = useState(0);
  const look = textClassStyles(useTheme(), TextClass.p3, getDefaultBoldnessForIsBold(true));
  return (
    <>
      <View style={sides}>
        <LineCounter onCount={setLines} style={look}>
          {children}
        </LineCounter>
      </View>
      {lines > HEADER_LINES && <Question>{children}</Question>}
    </>
  );
};

interface Props {
  itemIsrl: ISRL;
  facts: CaseFacts;
  /** Of the question that is being answered. */
  questionIndex: number;
}

/** The questions that could be read in full nowhere else. */
export const QuestionTexts = ({ itemIsrl, facts, questionIndex }: Props) => {
  const questions = useSelector((state: AppState) =>
    insightSelectors.finalizedNonEmptyQuestionsForContextIsrl(state, { contextIsrl: itemIsrl }),
  );
  const texts = questions.map(({ title = '' }, index) => counterOf(index, questions.length) + title.trim());
  const isCommunity = facts.itemType === ItemType_Client.INSIGHT_CASE;
  // The card takes a community case's only question for its title.
  if (isCommunity && texts.length === 1)
    return texts[0] && texts[0] !== facts.title.trim() ? <Question>{texts[0]}</Question> : null;
  // A summary has each question above its answers.
  if (facts.postSolve) return null;
  return texts.map((text, index) =>
    // In training, a later question can give away the answer to an earlier one.
    isCommunity || (facts.step === SolveStep.QUESTION_ANSWER && index === questionIndex) ? (
      <QuestionIfCut key={questions[index]?.id}>{text}</QuestionIfCut>
    ) : null,
  );
};

const sides = { marginHorizontal: spacingScale.standard };
const style = { ...sides, marginTop: spacingScale.small };
