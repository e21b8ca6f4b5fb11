import type { ITEM_ENTER_METHOD, ITEM_TYPE_ENUM } from '@/base/enums';
import type { OnWorkspaceLoad } from '@/features/prompts/CaseWorkspaceContext';
import type { ISRL } from '@/models/isrl';
import type { Recommendation } from '@/models/recommendation';

export interface CaseScreenParams {
  /** Absent when a new case is to be made. */
  itemIsrlStr?: string | null;
  createNewItem?: boolean;
  createNewItemType?: ITEM_TYPE_ENUM;
  createNewItemTitle?: string;
  /** Of a link: lets somebody who is no member join the case. */
  expiringToken?: string;
  itemEnterMethod?: ITEM_ENTER_METHOD;
  /** Absent, the case is fetched again while its stored copy shows; true also holds the screen back until then. */
  refreshData?: boolean;
  packIsrlStr?: string;
  currentRecommendation?: Recommendation;
  navigateToChatItemId?: number;
  /** Opens the workspace for editing although the case is past its draft. */
  overrideNonDraftSummaryViewDefault?: boolean;
  showCaseEditor?: boolean;
  /** Makes a new screen also of a case that is open already. */
  forceRenavigationUuidKey?: string;
  onLoad?: OnWorkspaceLoad;
}

declare module '@/navigation/params' {
  interface RouteParams {
    CaseScreen: CaseScreenParams;
    CaseScreenReplace: CaseScreenParams;
    CaseScreenModal: CaseScreenParams;
  }
}

/** What the screen hands on to the page on which a case is solved. */
export interface CaseProps extends Pick<CaseScreenParams, 'currentRecommendation' | 'itemEnterMethod'> {
  itemIsrl: ISRL;
  packIsrl?: ISRL | null;
  chatItemIdToNavigateTo?: number;
}
