/*
 * Draws the scrolling part of a case: the findings, the question texts, the summary once the case
 * is solved, and the CME section where the flag and the credit allow it. Sections register under a
 * name through `scroll.boxOf`, and the screen scrolls to them by that name, so a name changed here
 * must change there too. The page holds no state of its own: heights, refreshing and the actions
 * come from the caller. Its bottom padding grows with the card, so the last section can be
 * scrolled clear of it.
 */
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ItemType_Client } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { userForId } from '@/domain/agents/selectors';
import { insightSelectors } from '@/domain/insights/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { TRACKER_SIZE } from '@/features/answering/offer/OfferRewardTracker';
import { CmeSection } from '@/features/cme/CmeSection';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { SlateRenderer } from '@/features/notes/SlateRenderer';
import { AnswerSolutionSection } from '@/features/summary/AnswerSolutionSection';
import { CaseRatingSection } from '@/features/summary/CaseRatingSection';
import { QuestionCollectiveSection } from '@/features/summary/QuestionCollectiveSection';
import { ScoreSection } from '@/features/summary/ScoreSection';
import { TeachingPointsSection } from '@/features/summary/TeachingPointsSection';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { coveredAtBottom } from '@/ui/motion/webStyles';
import { TestId } from '@/ui/testId';
import { QuestionTexts } from './QuestionTexts';
import { type CaseFacts, useCaseFacts } from './useCaseFacts';
import type { PageScroll } from './usePageScroll';

interface NoteProps {
  itemIsrl: ISRL;
  shouldAnimate: boolean;
  scroll: PageScroll;
  onGift(): void;
}

/**
 * Takes its facts by the ISRL itself, while the other sections get them as a prop.
 */
const Findings = ({ itemIsrl, shouldAnimate, scroll, onGift }: NoteProps) => {
  const of = { itemIsrl };
  const { noteUuid, isSolved, isViewerOrHigher, isCreatorMe, itemType } = useCaseFacts(itemIsrl);
  // Viewers and above see the whole note, as does everyone in an insight case. For the rest
  // `nodeIdsToShow` is the list of revealed observations, so a training case opens up step by
  // step. Undefined means no filter, whereas an empty list would show none.
  const showsAll = isViewerOrHigher || itemType === ItemType_Client.INSIGHT_CASE;
  const note = useSelector((state: AppState) => noteSelectors.simpleJsonForNote(state, { noteUuid }));
  const revealed = useSelector((state: AppState) =>
    insightSelectors.revealedObservationIds(state, { contextIsrl: itemIsrl }),
  );
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, of));
  const creator = useSelector((state: AppState) =>
    userForId(state, { userId: itemSettingSelectors.creatorId(state, of) }),
  );
  const isAnonymous = useSelector((state: AppState) => itemSettingSelectors.isCreatorAnonymous(state, of));

  // The renderer reports a `y` inside the note, so it is passed on together with 'note' and not as
  // a position on the page. Scrolling is tied to the animation: a note that does not animate
  // leaves the page where it is.
  return (
    <View ref={scroll.boxOf('note')}>
      <SlateRenderer
        {...{ itemHash, creator, isCreatorMe, shouldAnimate }}
        contextIsrl={itemIsrl}
        slateValue={note}
        isPreview={isSolved}
        nodeIdsToShow={showsAll ? undefined : revealed}
        hideCreator
        showCreatorAsAnonymous={isAnonymous}
        showShareButton={false}
        onGiftButtonPress={onGift}
        shouldScroll={shouldAnimate}
        scrollTo={(y) => scroll.scrollToSection('note', y)}
      />
    </View>
  );
};

interface SummaryProps {
  itemIsrl: ISRL;
  facts: CaseFacts;
  scroll: PageScroll;
  /**
   * Gets the index of the question to edit; the screen answers by showing that question in the
   * answer card.
   */
  onEditAnswer(questionIndex: number): void;
}

/**
 * Rendered only after solving. The 'answer' box exists in training cases alone, which matches the
 * screen scrolling there for that type only, while the collective is shown for all types. Score
 * and rating are about one's own solving, so someone who only looks on gets neither.
 */
const Summary = ({ itemIsrl: contextIsrl, facts, scroll, onEditAnswer }: SummaryProps) => {
  // Editing needs all three: an insight case, `mayEditAnswer` and being a solver. A solver of a
  // training case thus gets no edit button, even if `mayEditAnswer` is true.
  const { itemType, isSolver, mayEditAnswer } = facts;
  return (
    <>
      {itemType === ItemType_Client.TRAINING_CASE && (
        <>
          <View ref={scroll.boxOf('answer')}>
            <AnswerSolutionSection contextIsrl={contextIsrl} />
          </View>
          {isSolver && <ScoreSection contextIsrl={contextIsrl} />}
          {isSolver && <CaseRatingSection contextIsrl={contextIsrl} />}
          <TeachingPointsSection contextIsrl={contextIsrl} showSeeMore={false} maxTeachingPoints={Infinity} />
        </>
      )}
      <View ref={scroll.boxOf('collective')}>
        <QuestionCollectiveSection
          contextIsrl={contextIsrl}
          showEdit={itemType === ItemType_Client.INSIGHT_CASE && mayEditAnswer && isSolver}
          toggleEdit={onEditAnswer}
        />
      </View>
    </>
  );
};

/**
 * Joins the props of both parts, so `itemIsrl` and `scroll` are declared twice and must keep the
 * same type in each.
 */
interface Props extends NoteProps, SummaryProps {
  cardHeight: number;
  questionIndex: number;
  refreshing: boolean;
  onRefresh(): void;
  onRedeem(): void;
}

/** The findings and, once the case is solved, its summary. */
export const CasePage = ({ cardHeight, questionIndex, refreshing, onRefresh, onRedeem, ...props }: Props) => {
  const { itemIsrl, facts, scroll, shouldAnimate, onGift, onEditAnswer } = props;
  // `letBe` is bound to the reader's own gestures, so that a scroll started by the program gives
  // way to them. `content` is the inner view, next to `page` for the scroll view itself.
  const { page, content, letBe, onContentSizeChange } = scroll;
  const flags = useFeatureFlags({ itemIsrl });
  // Added on iOS only. With a card of 300 and a keyboard of 250 the padding is 550 plus the
  // tracker's size there, and 300 plus that size elsewhere.
  const keyboardHeight = useKeyboardHeight();
  // The reward, and later the chat button, stand above the card.
  const covered = cardHeight + TRACKER_SIZE + (Platform.OS === 'ios' ? keyboardHeight : 0);

  // Web has pointer and wheel events where the other platforms report the start of a drag, hence
  // the two sets of handlers. With 'handled', a button on the page takes a tap while the keyboard
  // is open, where otherwise the first tap would only close it.
  return (
    <ScrollView
      ref={page}
      testID={TestId.SCROLL}
      tabIndex={0}
      style={coveredAtBottom(cardHeight)}
      keyboardShouldPersistTaps="handled"
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
      onContentSizeChange={onContentSizeChange}
      {...(Platform.OS === 'web' ? { onPointerDown: letBe, onWheel: letBe } : { onScrollBeginDrag: letBe })}
    >
      <View ref={content} style={[styles.content, { paddingBottom: covered }]}>
        <Findings {...{ itemIsrl, shouldAnimate, scroll, onGift }} />
        <QuestionTexts {...{ itemIsrl, facts, questionIndex }} />
        {facts.postSolve && <Summary {...{ itemIsrl, facts, scroll, onEditAnswer }} />}
        {flags.CME && facts.cmeCredit && (
          <View ref={scroll.boxOf('cme')} style={styles.cme}>
            <CmeSection cmeCredit={facts.cmeCredit} redemptionPress={onRedeem} />
          </View>
        )}
      </View>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  content: { paddingTop: spacingScale.standard },
  cme: { marginTop: spacingScale.standard },
});
