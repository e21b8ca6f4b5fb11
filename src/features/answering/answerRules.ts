import { t } from '@/base/strings';
import { numberToOrdinalMixed } from '@/base/text';
import { AnswerTypesEnum, type Question } from '@/models/question';

const MIN_WORDS = 10;

/** The answer card cuts what is longer. */
export const HEADER_LINES = 3;

export const wordsMissing = (text: string) =>
  Math.max(0, MIN_WORDS - text.split(/\s+/).filter(Boolean).length);

export const optionsOf = (question?: Question) =>
  (question?.answerType?.options ?? []).map(({ name }) => name).join('\n');

export interface Situation {
  question?: Question;
  isStarted: boolean;
  isTrainingCase: boolean;
  /** Whether free-text questions are answered in a reply of their own. */
  allowsReply: boolean;
}

/** Which editor shows: a list of terms, one reply, or none before the start. */
export const modeOf = ({ question, isStarted, allowsReply }: Situation) => {
  const isFreeText = allowsReply && question?.answerType?.type === AnswerTypesEnum.FREEFORM_TEXT;
  if (question?.answerType?.options.length) return 'list';
  if (!isStarted) return undefined;
  return isFreeText ? 'reply' : 'list';
};

export const canSubmit = (
  situation: Situation,
  answer: { hasTicked: boolean; reply: string; explanation: string },
) => {
  const needsExplanation = situation.question?.askForRationale && !situation.isTrainingCase;
  const isAnswered = modeOf(situation) === 'reply' ? wordsMissing(answer.reply) === 0 : answer.hasTicked;
  return isAnswered && !(needsExplanation && wordsMissing(answer.explanation) > 0);
};

/** Whoever answers one question of several is told which. */
export const counterOf = (index: number, total: number) =>
  total > 1 ? `${index + 1} ${t('of').toLowerCase()} ${total}. ` : '';

export const headerOf = (
  situation: Situation,
  { index, total, hasSynthesis }: { index: number; total: number; hasSynthesis: boolean },
) => {
  const { question, isStarted, isTrainingCase } = situation;
  if (!question) return undefined;
  const isReply = modeOf(situation) === 'reply';
  // The one question of a community case is the case's title.
  if (!isTrainingCase && total === 1 && !(isReply && hasSynthesis)) return undefined;
  const counter = counterOf(index, total);
  if (!isStarted && isTrainingCase) return counter + t('solve_case_start_title');
  return counter + (isReply ? t('solve_case_review_title') : (question.title ?? ''));
};

export const revealTitle = (revealed: number, total: number) =>
  `${t('reveal')} ${numberToOrdinalMixed(revealed + 1)} ${t('finding').toLowerCase()} (${total} ${t('total').toLowerCase()})`;
