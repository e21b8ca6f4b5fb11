/*
 * Gathers from the store, in one flat object, what the case's pages and rules need to know about
 * the user and the case. The hook subscribes a component to that object, while the tracking hook
 * reads the store when an event is sent. Several fields derive from others, so they are computed
 * together from the same state.
 */
import { shallowEqual, useSelector, useStore } from 'react-redux';
import { track } from '@/base/analytics';
import { ItemActionEnum } from '@/base/enums';
import { itemSettingSelectors as access, itemSelectors } from '@/domain/access/selectors';
import { cmeSelectors } from '@/domain/cme/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { caseEventProperties, solveStep } from '@/domain/solving/selectors';
import type { ISRL } from '@/models/isrl';
import { SolveStep } from '@/models/solveStep';
import type { AppState } from '@/runtime/store/state';

/**
 * The source named in tracked events, unless the caller's own properties name another, since those
 * are spread last.
 */
export const CASE_BODY_SOURCE = 'insight_case_summary_screen';

/** Where the user stands in a case. Nothing in it changes while they type, reveal or run out of time. */
export const caseFacts = (state: AppState, itemIsrl?: ISRL | null) => {
  const of = { itemIsrl };
  const step = solveStep(state, of);
  const isSolved = step === SolveStep.SOLVE_COMPLETED;
  const isViewerOrHigher = Boolean(access.isViewerOrHigher(state, of));
  const isSolver = Boolean(access.isSolver(state, of));
  const allowedActions = itemSelectors.allowedActions(state, of);
  const credit = cmeSelectors.cmeCreditForContextIsrl(state, { contextIsrl: itemIsrl }) || undefined;
  // Anybody else gets undefined even where the case carries a credit, and so cannot redeem either.
  // For a solver with a credit that has no redeemedAt, mayRedeemCme is true; once that is set it
  // turns false while the credit stays.
  const cmeCredit = isSolver || access.isReviewer(state, of) ? credit : undefined;
  // The first primary note gives the case its title. With an empty list the uuid is undefined, and
  // the title is looked up with that.
  const noteUuid = itemSelectors.primaryNoteUuidsForItem(state, of)[0];
  return {
    step,
    isSolved,
    /** The case is read as a summary. */
    postSolve: isSolved || isViewerOrHigher,
    itemType: itemSelectors.itemType(state, of),
    isKnown: Boolean(access.itemSetting(state, of)),
    isDraft: access.isDraft(state, of),
    isOpen: access.isOpen(state, of),
    hasMembership: access.hasMembership(state, of),
    isSolver,
    isViewerOrHigher,
    isCollaboratorOrHigher: Boolean(access.isCollaboratorOrHigher(state, of)),
    isCreatorMe: access.creatorId(state, of) === myUserSelectors.id(state),
    mayViewComments: Boolean(allowedActions?.includes(ItemActionEnum.VIEW_COMMENTS)),
    mayEditAnswer: Boolean(allowedActions?.includes(ItemActionEnum.EDIT_INSIGHT)),
    /** Only solvers and reviewers earn one. */
    cmeCredit,
    mayRedeemCme: Boolean(cmeCredit && !cmeCredit.redeemedAt),
    noteUuid,
    title: noteSelectors.titleForNote(state, { noteUuid }),
  };
};

export type CaseFacts = ReturnType<typeof caseFacts>;

/**
 * The selector returns a new object at each run, so comparing by identity would render again after
 * every store change. The shallow comparison looks at the fields one by one. A field that built
 * its own object or array on each run would defeat it.
 */
export const useCaseFacts = (itemIsrl?: ISRL | null) =>
  useSelector((state: AppState) => caseFacts(state, itemIsrl), shallowEqual);

/** Sends an analytics event with what is known of the case at that moment. */
export const useCaseTracking = (itemIsrl: ISRL) => {
  // Holding the store instead of selecting from it means that the component does not render for
  // the sake of tracking, and that an event sent after a wait still carries the state of that
  // moment.
  const store = useStore<AppState>();
  return (object: string, action: string, more?: object) =>
    track(object, action, {
      source: CASE_BODY_SOURCE,
      ...caseEventProperties(store.getState(), { itemIsrl }),
      ...more,
    });
};
