import { INSIGHT_STATUS_ENUM } from '@/base/enums';
import { t } from '@/base/strings';
import { formatFloat } from '@/base/text';
import type { FeedItem } from '@/models/feedItem';
import { ItemSetting } from '@/models/itemSetting';

const USUAL_PANEL = 5;

export const formatCount = (count?: number | null) => formatFloat(count ?? 0);

export const isInsightCase = ({ itemType }: FeedItem) => ItemSetting.isInsightCase({ itemType });
const isTrainingCase = ({ itemType }: FeedItem) => ItemSetting.isTrainingCase({ itemType });

/** What a case is to the user who looks at it. */
export const standingIn = ({ creator, insightStatus, instMsg }: FeedItem, myId?: number | null) => {
  const isMine = Boolean(myId) && creator?.id === myId;
  const isSolved = insightStatus === INSIGHT_STATUS_ENUM.FINALIZED;
  const isDone = isMine || isSolved;
  /** What solving it would bring or cost; 0 when there is nothing to tell. */
  const impact = (!isDone && instMsg?.impact) || 0;
  return { isMine, isSolved, isDone, impact };
};
export type Standing = ReturnType<typeof standingIn>;

/** `me` is the word in brackets behind the user's own name. */
export const creatorName = (
  { creator, isCreatorAnonymous }: FeedItem,
  isMine: boolean,
  me = t('me').toLowerCase(),
) => {
  const name = isCreatorAnonymous ? t('anonymous') : (creator?.fullName ?? '');
  return isMine && !name.endsWith(`(${me})`) ? `${name} (${me})` : name;
};

export const requestedOf = (entry: FeedItem) =>
  entry.numSolvesRequested ?? (isInsightCase(entry) ? USUAL_PANEL : 0);

const isWanting = (entry: FeedItem) => (entry.numSolves ?? 0) < requestedOf(entry);

/** "2 of 5 responses + 3 AIs" */
export const countLine = (entry: FeedItem) => {
  const { numSolves = 0, numMachines = 0 } = entry;
  const [one, many] = isInsightCase(entry)
    ? (['response', 'responses'] as const)
    : (['solver', 'solvers'] as const);
  const last = isWanting(entry) ? requestedOf(entry) : numSolves;
  const count = isWanting(entry) ? `${numSolves} ${t('of')} ${last}` : numSolves;
  const people = `${count} ${t(last === 1 ? one : many)}`.toLowerCase();
  return numMachines > 0 ? `${people} + ${numMachines} ${t('ais')}` : people;
};

export const gradientOfType = (entry: FeedItem) => {
  if (isInsightCase(entry)) return 'primaryGradient';
  return isTrainingCase(entry) ? 'secondaryGradient' : 'tertiaryGradient';
};

export const impactLabel = (impact: number) => `${t(impact < 0 ? 'spend' : 'gain')}:`;

/** What the card's button says; nothing where it has none. */
export const buttonLabel = (entry: FeedItem, { isMine, isSolved, impact }: Standing) => {
  const viewMy = `${t('view')} ${t('my').toLowerCase()}`;
  if (impact) return impactLabel(impact);
  if (isMine) return `${viewMy} ${t('case_word')}`;
  if (isSolved) return `${viewMy} ${t('solve').toLowerCase()}`;
  const isOpen = ItemSetting.isOpen({ status: entry.itemStatus });
  if (isTrainingCase(entry) || isOpen || !isWanting(entry)) return undefined;
  return t(isInsightCase(entry) ? 'respond' : 'view');
};
