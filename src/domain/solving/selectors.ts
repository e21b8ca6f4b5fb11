import { ClassId, ServiceId } from '@/base/enums';
import { env } from '@/base/settings';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { PACK_TAG_UUIDS_TO_FETCH } from '@/domain/packs/partner';
import { packSelectors } from '@/domain/packs/selectors';
import type { QuestionInsight } from '@/models/contextInsight';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';

interface OfCase {
  itemIsrl?: ISRL | null;
}

interface OfAnswer extends OfCase {
  questionId?: number;
  /** Stands in for the stored record, which is gone while the author has taken the question back. */
  lastKnown?: QuestionInsight;
}

export const solveStep = (state: AppState, { itemIsrl: contextIsrl }: OfCase): SolveStep => {
  if (insightSelectors.isPreview(state, { contextIsrl })) return SolveStep.GET_STARTED;
  return insightSelectors.solveFinalized(state, { contextIsrl })
    ? SolveStep.SOLVE_COMPLETED
    : SolveStep.QUESTION_ANSWER;
};

/** All findings of a case, in the order in which they are revealed. */
export const findingIds = (state: AppState, of: OfCase): string[] =>
  keepList(
    itemSelectors
      .primaryNoteUuidsForItem(state, of)
      .flatMap((noteUuid) => noteSelectors.observationIdsForNote(state, { noteUuid })),
  );

/** By name, not by number: a finding that was revealed may have been deleted since. */
export const unrevealedCount = (state: AppState, { itemIsrl }: OfCase): number => {
  const revealed = insightSelectors.revealedObservationIds(state, { contextIsrl: itemIsrl });
  return findingIds(state, { itemIsrl }).filter((id) => !revealed.includes(id)).length;
};

/**
 * What the user last wrote for a question. A draft counts over what was sent, whatever the clocks say: sending
 * uses the draft up, so one that is there was written afterwards.
 */
export const storedAnswer = (state: AppState, { itemIsrl, questionId, lastKnown }: OfAnswer) => {
  const questionInsight =
    insightSelectors.questionInsightForQuestionId(state, { contextIsrl: itemIsrl, questionId }) ?? lastKnown;
  const of = { contextIsrl: itemIsrl, questionInsightId: questionInsight?.id };
  const insight =
    insightSelectors.activeInsightForQuestionInsightId(state, of) ??
    insightSelectors.latestInsightForQuestionInsightId(state, of);
  const rationales = insightSelectors.getRationalesForQuestionInsightId(state, of);
  const draft = rationales.find(({ id }) => !id);
  return {
    questionInsight,
    insight,
    elements: insightSelectors.getInsightElementsForInsightUuidSorted(state, {
      ...of,
      insightUuid: insight?.clientGeneratedUuid,
    }),
    explanation: (draft ? [draft] : rationales).map(({ text }) => text ?? '').join('\n'),
  };
};

/** The tags of a case that stand for a pack of the partner programme, as identifier texts. */
export const partnerTagIsrls = (state: AppState, of: OfCase): string[] =>
  (PACK_TAG_UUIDS_TO_FETCH[env] ?? [])
    .filter((uuid) => itemSettingSelectors.itemSetting(state, of)?.tagUuids?.includes(uuid))
    .map((objectUuid) =>
      isrlUtils.toString(
        isrlUtils.create({ version: 1, serviceId: ServiceId.CORE, classId: ClassId.TAG, objectUuid }),
      ),
    );

/** The partner's pack that the case is tagged for, or else the pack from which it was opened. */
export const packOfCase = (state: AppState, { itemIsrl, packIsrl }: OfCase & { packIsrl?: ISRL | null }) => {
  const [contextIsrl] = partnerTagIsrls(state, { itemIsrl });
  return contextIsrl
    ? packSelectors.getPackByContextIsrl(state, { contextIsrl })
    : packSelectors.getPack(state, { packIsrl });
};

/** What analytics is told of the case that a workflow is about. */
export const solveEventProperties = (state: AppState, of: OfCase) => ({
  context_isrl_string: isrlUtils.toString(of.itemIsrl),
  case_type: itemSettingSelectors.itemType(state, of),
});

/** What analytics is told of the case in which something was pressed. */
export const caseEventProperties = (state: AppState, { itemIsrl }: OfCase) => {
  const setting = itemSettingSelectors.itemSetting(state, { itemIsrl });
  return {
    context_isrl: isrlUtils.toString(itemIsrl) || null,
    item_status: setting?.status,
    item_type: setting?.itemType,
  };
};
