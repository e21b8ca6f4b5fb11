/*
 * Takes the route's parameters through useCaseVisit to a case, reads that case's standing from the
 * store, and lets showsWorkspace pick between two pages. Without an itemIsrl neither page is
 * rendered, and a failure notice appears once the visit offers a retry. The parameters pass
 * through to whichever page is chosen.
 */
import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { CreateCaseScreen } from '@/features/workspace/CreateCaseScreen';
import { isrlUtils } from '@/models/isrl';
import { getDetailPanel } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { LoadFailure } from '@/ui/section/LoadFailure';
import { Case } from './Case';
import type { CaseScreenParams } from './caseRoute';
import { showsWorkspace } from './caseRules';
import { useCaseFacts } from './useCaseFacts';
import { useCaseVisit } from './useCaseVisit';

/** Where every road into a case ends: its workspace for those who work on it, else the page to solve it on. */
export const CaseScreen = ({ route }: { route: { params?: CaseScreenParams } }) => {
  // A route without parameters counts as an empty set, so the hooks below still run in the same
  // order.
  const params = route.params ?? {};
  const { packIsrlStr, navigateToChatItemId } = params;
  const { itemIsrl, retry } = useCaseVisit(params);
  // The parsed pack is kept until its string changes, so a render for some other reason hands Case
  // the same value as before.
  const packIsrl = useMemo(() => isrlUtils.fromAny(packIsrlStr), [packIsrlStr]);
  const facts = useCaseFacts(itemIsrl);
  const allowsEditing = useSelector((state: AppState) =>
    itemSettingSelectors.allowEditing(state, { itemIsrl }),
  );
  // The parameter alone is not enough. Somebody who follows such a route into a training case
  // without the right to edit it still gets the page for solving, unless the case is a draft that
  // they may view.
  const isOpenedForEditing = Boolean(allowsEditing && params.overrideNonDraftSummaryViewDefault);
  const isWorkspace = showsWorkspace({ ...facts, isOpenedForEditing });

  return (
    <BackgroundScreen panel={getDetailPanel()} showBackgroundImage={Boolean(itemIsrl) && !isWorkspace}>
      {!itemIsrl && retry && <LoadFailure onRetry={retry} />}
      {itemIsrl && isWorkspace && (
        <CreateCaseScreen
          topLevelItemId={itemIsrl.objectUuid ?? ''}
          chatItemIdToNavigateTo={navigateToChatItemId}
          showCaseEditor={params.showCaseEditor}
          onLoad={params.onLoad}
        />
      )}
      {itemIsrl && !isWorkspace && (
        <Case
          itemIsrl={itemIsrl}
          packIsrl={packIsrl}
          currentRecommendation={params.currentRecommendation}
          itemEnterMethod={params.itemEnterMethod}
          chatItemIdToNavigateTo={navigateToChatItemId}
        />
      )}
    </BackgroundScreen>
  );
};
