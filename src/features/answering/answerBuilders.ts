/*
 * Converts between the list of terms that the solver edits and the insight and rationale that are
 * stored. One builder turns the last answer and the question's options into a list, another turns
 * a single reply into a list of the same shape, and _generateLatestInsight turns either back into
 * an insight. Names and flags travel together throughout, with the flags looked up by each name's
 * key.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { type EntityNameList, withFlags, withLastRow } from '@/features/terms/entityNameList';
import type { QuestionInsight } from '@/models/contextInsight';
import { EntityName } from '@/models/entityName';
import { Insight, type InsightElement } from '@/models/insight';
import type { Question } from '@/models/question';
import { Rationale } from '@/models/rationale';
import type { RidadSemantic } from '@/models/semantic';
import { keyOfContent } from '@/ui/list/editableListTypes';

/**
 * Shared between calls, and listOfReply even returns it as it is, so it must never be mutated.
 */
const NO_TERMS: EntityNameList = { entityNames: [], entityNameClientIdToMetadataMap: {} };

/** What the solver answered last, ticked; then the options not chosen; then a row to add with. */
export const _generateInitialEntityNameListFromOptionsAndInsight = ({
  answerOptions,
  insightElements,
}: {
  answerOptions?: readonly RidadSemantic[];
  insightElements?: readonly InsightElement[];
}): EntityNameList => {
  // Elements and options that yield no name are dropped.
  const answered = (insightElements ?? []).flatMap((element) => EntityName.fromInsightElement(element) ?? []);
  const options = (answerOptions ?? []).flatMap((option) => EntityName.fromSemantic(option) ?? []);
  const isAnswered = (option: EntityName) =>
    answered.some(
      (name) =>
        EntityName.identifier(name) === EntityName.identifier(option) ||
        keyOfContent(name) === keyOfContent(option),
    );

  // An option that matches an answered term by identifier or by key is left out here, so the term
  // does not appear twice.
  let list: EntityNameList = {
    ...NO_TERMS,
    entityNames: [...answered, ...options.filter((option) => !isAnswered(option))],
  };
  for (const name of answered)
    list = withFlags(list, name, { editable: true, draggable: true, isSelected: true });
  // Must run after the loop above. It covers all options, the answered ones too: where an answered
  // term has the option's key, editable turns false while the tick is kept.
  for (const option of options) list = withFlags(list, option, { editable: false, draggable: true });
  return withLastRow(list);
};

/** A reply in the solver's own words is an answer of one term. */
export const listOfReply = (text: string): EntityNameList => {
  // An empty reply gives a list without terms, so nothing counts as ticked.
  if (!text) return NO_TERMS;
  const name = EntityName.fromJS({ text });
  return withFlags({ ...NO_TERMS, entityNames: [name] }, name, {
    isSelected: true,
    editable: true,
    draggable: false,
  });
};

/** The ticked terms, trimmed; of repeated ones the first. */
const termsOf = (
  names: EntityNameList['entityNames'],
  flags: EntityNameList['entityNameClientIdToMetadataMap'],
) =>
  names
    .map((name) => ({ ...name, text: name.text?.trim() }))
    .filter((name) => name.text && flags[keyOfContent(name)]?.isSelected)
    .filter(
      (name, at, all) =>
        all.findIndex((one) => EntityName.identifier(one) === EntityName.identifier(name)) === at,
    );

interface Attempt extends Partial<EntityNameList> {
  /** The latest one: carried on unless it was submitted. */
  insight?: Insight;
  /**
   * Used for a new attempt; a draft that is carried on keeps the id it has.
   */
  questionInsight?: Pick<QuestionInsight, 'id'>;
  revealedObservationIds?: string[];
  setSubmittedAt?: boolean;
}

/**
 * Returns a new insight built from the given one and does not change that one. Terms are trimmed
 * before they are compared, and the unticked ones are gone by then, so an unticked repeat cannot
 * displace a ticked term.
 */
export const _generateLatestInsight = ({
  insight,
  questionInsight,
  revealedObservationIds,
  entityNames,
  entityNameClientIdToMetadataMap = {},
  setSubmittedAt,
}: Attempt): Insight => {
  // One moment for all the timestamps set in this call.
  const now = new DateTime();
  // A draft keeps its client id and creation time, so saving it again updates the same attempt. A
  // submitted insight is never reused: the next call gets a new id.
  const start =
    insight && !insight.submittedAt
      ? insight
      : { clientGeneratedUuid: createUuid(), questionInsightId: questionInsight?.id, createdAt: now };
  // The spread comes first, so that the new values replace those of the draft. Without entityNames
  // the elements are undefined, not an empty list. Each element carries the id of the attempt it
  // belongs to, whether that is new or carried on.
  return Insight.fromJS({
    ...start,
    observationIds: revealedObservationIds,
    updatedAt: now,
    ...(setSubmittedAt && { submittedAt: now }),
    insightElements:
      entityNames &&
      termsOf(entityNames, entityNameClientIdToMetadataMap).map((name, position) => ({
        ...EntityName.toInsightElement(name),
        position,
        insightUuid: start.clientGeneratedUuid,
      })),
  });
};

/**
 * The text is set after fromJS, so a cleared explanation stays an empty string; one that was never
 * given stays undefined.
 */
export const _generateLatestRationale = ({
  question,
  questionInsight,
  localExplanation,
}: {
  question?: Pick<Question, 'id'>;
  questionInsight?: Pick<QuestionInsight, 'id'>;
  localExplanation?: string;
}): Rationale => ({
  ...Rationale.fromJS({ questionId: question?.id, questionInsightId: questionInsight?.id, position: 0 }),
  // The model would read an empty text as none.
  text: localExplanation?.trim(),
});
