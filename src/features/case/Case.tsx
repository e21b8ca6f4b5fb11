/*
 * Assembles the screen of one case from the header menu, the member strip, the scrolling page and
 * the cards, and holds the state they share. The `router` ref goes to the gift and solving hooks
 * as well as to the cards, so each of them can switch the card. The height the cards report comes
 * back as state, which the strip and the page use and which holds back the first scroll. Until the
 * case is known and joining is over, the cards are not mounted and the ref is null, hence the
 * optional calls on it.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CASE_GIFT, CME_REDEMPTION } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD, ItemType_Client } from '@/base/enums';
import { IS_DEV } from '@/base/settings';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { getShareUrl } from '@/features/sharing/shareLinks';
import type { ISRL } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import { CvnNavOption } from '@/navigation/options';
import type { AppState } from '@/runtime/store/state';
import { useScreenCardHeight } from '@/ui/card/useScreenCardHeight';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { TestId } from '@/ui/testId';
import { CaseCards } from './CaseCards';
import { CaseMenu } from './CaseMenu';
import { CasePage } from './CasePage';
import type { CaseProps } from './caseRoute';
import { MemberStrip } from './MemberStrip';
import { type CaseFacts, useCaseFacts, useCaseTracking } from './useCaseFacts';
import { useAutomaticBypass, useCaseLoading } from './useCaseLoading';
import { useGift } from './useGift';
import type { MenuHost } from './useMenuEntries';
import { type PageScroll, usePageScroll } from './usePageScroll';
import { useSolving } from './useSolving';

/**
 * The actions are new functions on each render of the screen. Reading them from a ref at the time
 * of the press keeps them out of the effect's dependencies, so the header is not set again on each
 * render and still calls the newest ones.
 */
const useHeader = (title: string, { itemIsrl, ...actions }: MenuHost) => {
  const navigation = useNavigation();
  const latest = useSyncedRef(actions);
  useLayoutEffect(() => navigation.setOptions({ [CvnNavOption.TITLE]: title }), [navigation, title]);
  useLayoutEffect(() => {
    const menu = (
      <CaseMenu
        itemIsrl={itemIsrl}
        onGift={() => latest.current.onGift()}
        onRedeem={() => latest.current.onRedeem()}
      />
    );
    navigation.setOptions({ [CvnNavOption.SHOW_RIGHT]: true, [CvnNavOption.HEADER_RIGHT]: menu });
    // Takes the menu away when the screen goes or the item changes, so no menu of the former item
    // stays in the header.
    return () => navigation.setOptions({ [CvnNavOption.HEADER_RIGHT]: undefined });
  }, [navigation, itemIsrl, latest]);
};

/**
 * In milliseconds: how long a scroll must go undisturbed before it counts as done.
 */
const SCROLL_DURATION = 1000;

/** Once a load has ended and the card stands: to what is new in the summary, or to where the solver had got. */
const useScrollAfterLoading = (
  loaded: string | undefined,
  { itemEnterMethod }: CaseProps,
  facts: CaseFacts,
  scroll: PageScroll,
) => {
  // The last load that was scrolled for. Coming back into focus with the same value does nothing,
  // while a new value scrolls again.
  const done = useRef<string>(undefined);
  // Under another screen, such as a pack's survey, the page has no measures.
  const isInView = useIsFocused();
  // As an effect event it reads the newest facts without being a dependency; otherwise each change
  // of the facts would move the page under the reader.
  const go = useEffectEvent(() => {
    const isTraining = facts.itemType === ItemType_Client.TRAINING_CASE;
    // The order of the cases matters: a training case entered by way of CME goes to 'cme' and not
    // to 'answer'. After a 'solve' load only a training case at its question step moves, and it
    // goes to the end.
    if (loaded === 'solve') {
      if (isTraining && facts.step === SolveStep.QUESTION_ANSWER) scroll.scrollToEnd();
    } else if (itemEnterMethod === ITEM_ENTER_METHOD.CME) scroll.scrollToSection('cme');
    else if (isTraining) scroll.scrollToSection('answer');
    else if (facts.itemType === ItemType_Client.INSIGHT_CASE) scroll.scrollToSection('collective');
  });
  useEffect(() => {
    if (!loaded || !isInView || done.current === loaded) return;
    go();
    // A screen that opens meanwhile cuts the scrolling short: it is then done on the return.
    const timer = setTimeout(() => {
      done.current = loaded;
    }, SCROLL_DURATION);
    // If focus is lost after 400 ms, the timer is cancelled, `done` keeps its old value and the
    // next focus scrolls again. If it is lost after 1200 ms, the load is already marked and the
    // page stays where it is.
    return () => clearTimeout(timer);
  }, [loaded, isInView]);
};

/** For UI automation. */
const ShareUrl = ({ itemIsrl }: { itemIsrl: ISRL }) => (
  <View aria-hidden style={styles.unseen}>
    <Text testID={TestId.SHARE_URL}>
      {getShareUrl({ itemHash: useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl })) })}
    </Text>
  </View>
);

/** A case to solve, and afterwards its summary: a page of findings, with one card at a time below it. */
export const Case = (props: CaseProps) => {
  const { itemIsrl } = props;
  const facts = useCaseFacts(itemIsrl);
  const trackCase = useCaseTracking(itemIsrl);
  const router = useRef<PromptRouterHandle>(null);
  const [cardHeight, setCardHeight] = useScreenCardHeight();
  const [areMembersOpen, setAreMembersOpen] = useState(false);
  const scroll = usePageScroll();
  const gift = useGift(itemIsrl, router);
  const solving = useSolving(props, { router, onGiftOffered: () => gift.aimAtCreator(true) });
  const { isJoining, retryJoining } = useAutomaticBypass(itemIsrl, facts);
  const { loaded, refreshing, refresh } = useCaseLoading(props, facts.postSolve);
  // Passing undefined while the height is 0 delays the scroll until the card stands, because the
  // card decides how much of the page is covered.
  useScrollAfterLoading(cardHeight > 0 ? loaded : undefined, props, facts, scroll);

  // The gift's aim is shared with the chat, where an answer may have been picked before, so it is
  // set anew before the card opens.
  const onGift = () => {
    gift.aimAtCreator(false);
    router.current?.switchTo({ prompt: CasePrompt.GIFT });
    trackCase(CASE_GIFT, ANALYTICS_ACTION_EVENTS.CLICKED);
  };
  const onRedeem = () => {
    router.current?.switchTo({ prompt: CasePrompt.CME });
    trackCase(CME_REDEMPTION, ANALYTICS_ACTION_EVENTS.CLICKED);
  };
  useHeader(facts.title, { itemIsrl, onGift, onRedeem });

  // While joining, a retry function means the attempt failed and can be repeated; without one
  // there is nothing to show yet. Both returns must stay below the hooks, which have to run in the
  // same order on every render.
  if (facts.isKnown && isJoining && retryJoining) return <LoadFailure onRetry={retryJoining} />;
  if (!facts.isKnown || isJoining) return null;
  return (
    <>
      <MemberStrip
        itemIsrl={itemIsrl}
        isOpen={areMembersOpen}
        cardHeight={cardHeight}
        onToggle={setAreMembersOpen}
      />
      <View style={areMembersOpen ? styles.away : styles.page}>
        <CasePage
          {...{ itemIsrl, facts, scroll, cardHeight, refreshing, onGift, onRedeem }}
          shouldAnimate={solving.shouldAnimate}
          questionIndex={solving.promptProps.questionIndex}
          onEditAnswer={solving.showQuestion}
          onRefresh={refresh}
        />
      </View>
      {IS_DEV && <ShareUrl itemIsrl={itemIsrl} />}
      <CaseCards
        {...{ router, facts, solving, gift }}
        route={props}
        onCmeShown={() => scroll.scrollToSection('cme')}
        onHeightFinishedChanging={setCardHeight}
      />
    </>
  );
};

/**
 * `away` hides the page but keeps it mounted, so its scroll position and section refs are still
 * there when the member list closes.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  away: { display: 'none' },
  unseen: { height: 0, overflow: 'hidden', opacity: 0 },
});
