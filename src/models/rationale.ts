import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';
import type { MediaItem } from './media';

/** A reason that a solver gives for an answer, or a teaching point of a question. */
export interface Rationale {
  modelName?: string;
  createdAt?: DateTime | null;
  createdByIsrl?: ISRL | null;
  createdByIsrlString?: string;
  /** Groups of media records: a teaching point's pictures, videos and documents. */
  entity?: Record<string, MediaItem[]> | null;
  id?: number;
  isTeachingPoint?: boolean;
  isAnonymous?: boolean;
  position?: number;
  questionId?: number;
  questionInsightId?: number;
  status?: string;
  teachingPoint?: string;
  text?: string;
  updatedAt?: DateTime | null;
}

export const Rationale = {
  ...BaseModel<Rationale>(
    { createdAt: DateTime.fromAny, createdByIsrl: isrlUtils.fromAny, updatedAt: DateTime.fromAny },
    {
      createdAt: undefined,
      createdByIsrl: undefined,
      entity: undefined,
      id: undefined,
      isTeachingPoint: undefined,
      isAnonymous: undefined,
      position: undefined,
      questionId: undefined,
      questionInsightId: undefined,
      status: undefined,
      teachingPoint: undefined,
      text: undefined,
      updatedAt: undefined,
    },
    'Rationale',
    {
      // The service names the creator in this form only; one that was set on the device isn't kept.
      preProcess: (data) => ({ ...data, createdByIsrl: data.createdByIsrlString }),
      postProcess: (rationale) => ({ ...rationale, text: rationale.text || rationale.teachingPoint }),
    },
  ),
  isNonEmpty: (rationale?: Partial<Rationale> | null): boolean =>
    Object.keys(rationale?.entity ?? {}).length > 0 || Boolean(rationale?.teachingPoint),
};
