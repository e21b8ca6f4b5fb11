/*
 * Draws an answer in one card and its reasons in a second. `useAnswer` prefers what the
 * instruction carries, falls back to the store, and asks for a part that is still empty; what is
 * fetched comes back through the same selectors and redraws the row. Without a term nothing is
 * drawn, so reasons never stand alone.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BULLET_UNICODE, titleCase } from '@/base/text';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { byPosition } from '@/models/insightOrder';
import type { InstructionMessage } from '@/models/instructionMessage';
import type { ISRL } from '@/models/isrl';
import { AnswerTypesEnum } from '@/models/question';
import type { AppState } from '@/runtime/store/state';
import { useOnReconnect } from '@/ui/hooks/useOnReconnect';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { Text } from '@/ui/text/Text';
import { TextWithTruncationToggle } from '@/ui/text/TextWithTruncationToggle';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import type { ContentProps } from '../contentProps';
import { sizesOf } from '../itemStyles';
import { ContentCard } from './ContentCard';

/** A row without its answer says nothing, so a loss of the network is made up for. */
const useFetching = (missing: ISRL | false | null | undefined, fetch: (isrl: ISRL) => void) => {
  const ask = useStableCallback(fetch);
  useEffect(() => {
    // `missing` turns falsy once the texts are there, which ends the asking. The callers pass a
    // new function at each render, so `fetch` itself as a dependency would send the request again
    // each time.
    if (missing) ask(missing);
  }, [missing, ask]);
  // The effect alone would not repeat a lost request, as its dependencies stay the same when the
  // network returns.
  useOnReconnect(() => {
    if (missing) ask(missing);
  });
};

/** The answer and its reasons travel inside the instruction, or are only named there and have to be fetched. */
const useAnswer = (instruction?: InstructionMessage) => {
  const dispatch = useDispatch();
  const { insightIsrl, rationaleIsrl, insight: embedded, rationale, itemIsrl } = instruction?.data ?? {};
  // The isrl inside the data wins over the message's own. Without either, neither request below is
  // sent.
  const contextIsrl = itemIsrl ?? instruction?.itemIsrl;

  const stored = useSelector((state: AppState) =>
    insightSelectors.insightForContextIsrlAndInsightId(state, { contextIsrl, insightIsrl }),
  );
  // An embedded answer wins as a whole: ids that it lacks are not filled in from the stored one.
  const { insightElements, questionId, questionInsightId } = embedded ?? stored ?? {};
  const insightUuid = stored?.clientGeneratedUuid;
  // Elements held by the answer itself come first, even an empty list, as `??` passes over just
  // null and undefined. Otherwise the stored answer's uuid leads to them.
  const elements = useSelector(
    (state: AppState) =>
      insightElements ??
      insightSelectors.getInsightElementsForInsightUuid(state, { contextIsrl, insightUuid }),
  );
  const storedRationales = useSelector((state: AppState) =>
    rationale || !questionInsightId
      ? undefined
      : insightSelectors.getRationalesForQuestionInsightId(state, { contextIsrl, questionInsightId }),
  );
  const answerType = useSelector((state: AppState) =>
    questionId ? insightSelectors.questionForId(state, { contextIsrl, questionId })?.answerType : undefined,
  );

  // Deleted elements go before the count is taken, so an answer with nothing but deleted ones
  // counts as missing.
  const terms = byPosition(elements?.filter(({ deleted }) => !deleted) ?? []).map(({ title }) =>
    title.trim(),
  );
  // Blank reasons are dropped, or they would bring up a rationale card with nothing in it.
  const reasons = (rationale ? [rationale] : (storedRationales ?? [])).flatMap(({ text }) =>
    text?.trim() ? [text] : [],
  );

  useFetching(
    terms.length === 0 && insightIsrl,
    (isrl) => contextIsrl && dispatch(insightActions.getInsight(contextIsrl, isrl)),
  );
  useFetching(
    reasons.length === 0 && rationaleIsrl,
    (isrl) => contextIsrl && dispatch(insightActions.getRationale({ contextIsrl, rationaleIsrl: isrl })),
  );

  // An unknown answer type counts as free text. A single term then has no bullet, while a single
  // term of another type has one; two terms have bullets either way.
  return { terms, reasons, isFreeText: !answerType || answerType.type === AnswerTypesEnum.FREEFORM_TEXT };
};

const Lines = ({ texts, hasBullets, type }: { texts: string[]; hasBullets: boolean; type: TextClass }) =>
  texts.map((text, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: two lines may read alike
    <View key={`${index}-${text}`} style={styles.line}>
      {hasBullets && (
        <Text type={type} aria-hidden>
          {BULLET_UNICODE}
        </Text>
      )}
      <TextWithTruncationToggle
        type={type}
        enableMarkdownParsing
        enableParsingData
        selectable
        style={styles.text}
      >
        {text}
      </TextWithTruncationToggle>
    </View>
  ));

/** What a person or an AI has answered to a question, and why. */
export const ChatItemMessageInsight = ({ item, renderReducedSize: isReduced }: ContentProps) => {
  const { grayBackground } = useTheme().colors;
  const { terms, reasons, isFreeText } = useAnswer(item.processedInstMsgData?.insightInstMsg);
  // This exit has to stay below the hooks, whose number and order must not change between renders.
  if (terms.length === 0) return null;
  const { body } = sizesOf(isReduced);
  return (
    <>
      <ContentCard label={titleCase(t('insight'))} barColor={grayBackground} isReduced={isReduced}>
        <Lines texts={terms} hasBullets={terms.length > 1 || !isFreeText} type={body} />
      </ContentCard>
      {reasons.length > 0 && (
        <ContentCard
          label={t('rationale')}
          labelClass={TextClass.p5}
          barColor={grayBackground}
          isReduced={isReduced}
        >
          <Lines texts={reasons} hasBullets={reasons.length > 1} type={body} />
        </ContentCard>
      )}
    </>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacingScale[2] },
  text: { flex: 1 },
});
