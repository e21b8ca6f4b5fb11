import { DateTime } from '@/base/dateTime';
import { unescape as decodeReferences } from '@/base/text';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';
import { getPlaintextAndMetadataFromXmlString, stripXml } from './markup/parse';
import { MessageXmlTag, MessageXmlTagAttrs } from './markup/tags';

/** What the collective's answers to a question come down to, in words. */
export interface QuestionSynthesis {
  modelName?: string;
  id?: number | null;
  questionId?: number | null;
  contextIsrl?: ISRL | null;
  agentIsrl?: ISRL | null;
  /** Markup with a synthesis span that carries the score. */
  text?: string | null;
  createdAt?: DateTime | null;
  updatedAt?: DateTime | null;
}

export const QuestionSynthesis = {
  ...BaseModel<QuestionSynthesis>(
    {
      contextIsrl: isrlUtils.fromAny,
      agentIsrl: isrlUtils.fromAny,
      createdAt: DateTime.fromAny,
      updatedAt: DateTime.fromAny,
    },
    {
      id: null,
      questionId: null,
      contextIsrl: null,
      agentIsrl: null,
      text: null,
      createdAt: null,
      updatedAt: null,
    },
    'QuestionSynthesis',
    { preProcess: (data) => ({ ...data, questionId: data.questionId || data.question?.id }) },
  ),
  /** Not-a-number for a text without a score. */
  getScore: (synthesis?: Partial<QuestionSynthesis> | null): number | undefined => {
    if (!synthesis?.text) return undefined;
    const { metadata } = getPlaintextAndMetadataFromXmlString({ xmlString: synthesis.text });
    const span = metadata.find(({ tag }) => tag === MessageXmlTag.SYNTHESIS);
    return Number.parseFloat(String(span?.attributes?.[MessageXmlTagAttrs.SCORE]));
  },
  /** As it reads on the screen: the leading answer stands on a line of its own, and "&lt;5 mg" is "<5 mg". */
  getPlaintext: (markup: string): string =>
    decodeReferences(stripXml({ xmlString: markup.replace(/<\/syn>(?=[^\s.,;:)])/g, '$&\n') })),
};
