import { stepsOfCase } from '@/domain/items/ownSteps';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Question } from '@/models/question';
import type { RidadSemantic } from '@/models/semantic';
import type { Editable } from '@/runtime/steps/slice';

type Named = Pick<Question, 'clientGeneratedUuid'>;

export const ownQuestion = (contextIsrl: AnyIsrl, { clientGeneratedUuid }: Named): Editable => ({
  of: stepsOfCase(isrlUtils.fromAny(contextIsrl)?.objectUuid),
  key: `question ${clientGeneratedUuid}`,
  // Of its choices.
  identify: (choice: RidadSemantic) => choice.clientGeneratedUuid,
});

/** What is written in a question. The rest is no business of its editor. */
export type QuestionText = Pick<Question, 'clientGeneratedUuid' | 'title' | 'answerType'>;

export const textOf = ({ clientGeneratedUuid, title, answerType }: QuestionText): QuestionText => ({
  clientGeneratedUuid,
  title: title?.trim() ?? '',
  answerType,
});
