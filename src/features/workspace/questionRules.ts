import { SEARCH_GENERAL_FILTER, SEARCH_ONTOLOGY_API_URL_V2 } from '@/domain/search/ontology';
import type { ISRL } from '@/models/isrl';
import { AnswerType, AnswerTypesEnum, Question } from '@/models/question';
import type { RidadSemantic } from '@/models/semantic';
import { _areAnswerOptionsEquivalent, firstOfEach } from './answerOptions';

const { SEARCH, SELECTION } = AnswerTypesEnum;

/** A blank takes their place: two pasted lines, "K 3" and "5 days", must not read "K 35 days". */
export const withoutLineBreaks = (text: string) => text.replace(/[\r\n]+$/, '').replace(/\s*[\r\n]\s*/g, ' ');

export const hasTitle = ({ title }: Pick<Question, 'title'>) => Boolean(title?.trim());

export const newQuestion = (contextIsrl: ISRL, position: number) =>
  Question.fromJS({
    title: '',
    askForRationale: false,
    answerType: {
      type: SEARCH,
      searchUrl: SEARCH_ONTOLOGY_API_URL_V2,
      body: { filters: [SEARCH_GENERAL_FILTER] },
    },
    contextIsrl,
    position,
  });

/** Choices make it a selection. A question that asks for a free text or a yes stays one without them. */
export const withOptions = (question: Question, options: RidadSemantic[]): Question => {
  const answerType = question.answerType ?? AnswerType.fromJS({});
  const otherwise = answerType.type === SELECTION ? SEARCH : answerType.type;
  return {
    ...question,
    answerType: { ...answerType, type: options.length > 0 ? SELECTION : otherwise, options },
  };
};

/** As it goes to the service. */
export const tidied = (question: Question, removeDuplicates = false): Question => {
  const named = (question.answerType?.options ?? []).filter(({ name }) => name);
  const options = removeDuplicates ? firstOfEach(named, ({ name }) => name) : named;
  return withOptions({ ...question, title: question.title?.trim() }, options);
};

/** What an edit has changed. The rest belongs to whoever changes it meanwhile. */
export const changesIn = (
  { title, answerType }: Question,
  before?: Partial<Question>,
): Partial<Question> => ({
  ...(title?.trim() !== before?.title?.trim() && { title }),
  ...((answerType?.type !== before?.answerType?.type ||
    !_areAnswerOptionsEquivalent(answerType?.options, before?.answerType?.options)) && { answerType }),
});

interface Draft {
  title: string;
  questions: readonly Pick<Question, 'title'>[];
}

export const canSubmit = ({ title, questions }: Draft, shouldHaveQuestions: boolean) =>
  shouldHaveQuestions ? questions.some(hasTitle) : hasTitle({ title });

/** What has to be done before experts are asked; nothing when it is complete. */
export const whatIsMissing = ({ title, questions }: Draft) => {
  if (!hasTitle({ title })) return 'Please provide a title';
  return questions.every(hasTitle) ? undefined : 'Please fill in all question titles';
};
