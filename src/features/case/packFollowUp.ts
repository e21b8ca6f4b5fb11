/*
 * Follows a solve up in the pack it belongs to, in two stages. Counting needs just the pack's
 * isrl; opening a page also needs the pack itself with a web address in it. State is the snapshot
 * the caller passes in, so nothing here sees later changes to the store.
 */
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { PACK_POST_SOLVE_URL } from '@/base/analyticsEvents';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { packActions } from '@/domain/packs/actions';
import { packOfCase } from '@/domain/solving/selectors';
import type { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { openPageBeside } from '@/navigation/openPage';
import { storeDispatch } from '@/runtime/store/handles';
import type { AppState } from '@/runtime/store/state';
import type { CaseProps } from './caseRoute';
import type { useCaseTracking } from './useCaseFacts';

/** Counts the solve for its pack, and opens the page that the pack wants its solvers to see. */
export const followUpInPack = async (
  state: AppState,
  { itemIsrl, packIsrl: openedFrom }: CaseProps,
  { insightElements }: Insight,
  trackCase: ReturnType<typeof useCaseTracking>,
) => {
  const pack = packOfCase(state, { itemIsrl, packIsrl: openedFrom });
  // The pack from which the case was opened goes before the one that was looked up. It may be
  // known by its isrl alone, and then the solve is counted but no page opens.
  const packIsrl = openedFrom ?? pack?.isrl;
  const userId = myUserSelectors.id(state);
  if (!packIsrl) return;
  storeDispatch(packActions.addPackUserSolve({ packIsrl, solverId: userId }));
  if (!pack?.postSolveUrl || !/^https?:\/\//i.test(pack.postSolveUrl)) return;

  const tell = (action: string, url?: string | null) =>
    trackCase(PACK_POST_SOLVE_URL, action, { pack_isrl: isrlUtils.toString(packIsrl), url });
  tell(ANALYTICS_ACTION_EVENTS.TRIGGERED, pack.postSolveUrl);
  // Brings a cipher and a compressor, which hardly any solve needs.
  const { preProcessPostSolveUrl } = await import('@/domain/packs/postSolveUrl');
  const url = preProcessPostSolveUrl({ pack, extraData: { itemIsrl, insightElements, userId } });
  await openPageBeside({ title: '', url });
  // Sent after the page call has resolved, and with the prepared address, whereas the first event
  // carries the address as the pack has it. If the import or the opening rejects, this event is
  // not sent and the caller receives the rejection.
  tell(ANALYTICS_ACTION_EVENTS.VIEWED, url);
};
