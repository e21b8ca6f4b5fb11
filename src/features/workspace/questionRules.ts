import { SEARCH_GENERAL_FILTER, SEARCH_ONTOLOGY_API_URL_V2 } from '@/domain/search/ontology';
import type { ISRL } from '@/models/isrl';
import { AnswerTypesEnum, Question } from '@/models/question';

/** A blank takes their place: two pasted lines, "K 3" and "5 days", must not read "K 35 days". */
export const withoutLineBreaks = (text: string) => text.replace(/[\r\n]+$/, '').replace(/\s*[\r\n]\s*/g, ' ');

export const hasTitle = ({ title }: Pick<Question, 'title'>) => Boolean(title?.trim());

export const newQuestion = (contextIsrl: ISRL, position: number) =>
  Question.fromJS({
    title: '',
    askForRationale: false,
    answerType: {
      type: AnswerTypesEnum.SEARCH,
      searchUrl: SEARCH_ONTOLOGY_API_URL_V2,
      body: { filters: [SEARCH_GENERAL_FILTER] },
    },
    contextIsrl,
    position,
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
