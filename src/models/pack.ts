/*
 * Models packs of training cases and the named categories that list them, and tells how far the
 * user has come with a pack. `preProcess` brings both spellings of the field names together and
 * turns the counts into numbers before the record is built; the progress helpers rely on those
 * counts. Categories read their packs through `Pack`, so the same rules hold there.
 */
import type { Code } from '@/base/enums';
import { truncateIntoRange } from '@/base/numbers';
import { t } from '@/base/strings';
import { BaseModel } from './baseModel';
import { firstFilled } from './content';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';
import { User } from './user';
import { UserSummaryData } from './userSummary';

export const PackType = { SPECIALTY: 'S', FEATURE: 'F', INSTITUTION: 'I', CUSTOM: 'C' } as const;
export type PackType = Code<typeof PackType>;

/**
 * The `Record` type makes the compiler ask for a name whenever a pack type is added. The names are
 * looked up once, when the module loads.
 */
export const PACK_TYPE_TO_NAME: Record<PackType, string> = {
  [PackType.SPECIALTY]: t('specialty'),
  [PackType.FEATURE]: t('feature'),
  [PackType.INSTITUTION]: t('institution'),
  [PackType.CUSTOM]: t('custom'),
};

export const PackStatus = { ACTIVE: 'A', HIDDEN: 'H', DELETED: 'D' } as const;
export type PackStatus = Code<typeof PackStatus>;

/** A chosen set of training cases. */
export interface Pack {
  modelName?: string;
  id?: string;
  isrl?: ISRL | null;
  /** What the pack stands for, such as a tag. */
  contextIsrl?: ISRL | null;
  creator?: User | null;
  title?: string;
  desc?: string;
  mediaUrl?: string;
  /** Opened after a case of the pack is solved. */
  postSolveUrl?: string;
  status?: PackStatus;
  type?: PackType;
  numItems: number;
  /** Cases of the pack that the user solved, created, and either. */
  agentNumSolved: number;
  agentNumCreated: number;
  /**
   * Compared with `numItems` to tell progress and completion.
   */
  agentNumInteracted: number;
  numSolvers: number;
  recentSolvers?: User[];
  numCmeCredits: number;
  agentNumCmeCreditsPotential: number;
}

/**
 * People may come as full users or as short summaries. A user is passed on as it is, a summary is
 * converted, so the pack holds users in both cases.
 */
const summaryToUser = (summary: Incoming): User =>
  User.isInstance(summary) ? summary : UserSummaryData.toUser(UserSummaryData.fromJS(summary));

const preProcess = (data: Incoming<Pack>): Incoming<Pack> => {
  // Takes the names in order of preference. Numeric text such as "7" becomes 7; a missing or
  // unreadable value becomes 0, so later sums and divisions never meet NaN from here.
  const count = (...names: string[]) => Number(firstFilled(data, names)) || 0;
  const agentNumSolved = count('agentNumSolved', 'agent_num_solved');
  const agentNumCreated = count('agentNumCreated', 'agent_num_created');
  // The merged names are set after the spread and so replace what came in. When the interacted
  // count is missing or 0, it is the sum of the other two: 3 solved and 2 created give 5.
  return {
    ...data,
    contextIsrl: data.contextIsrl || data.context_isrl || data.contextIsrlString || data.context_isrl_string,
    mediaUrl: data.mediaUrl || data.media_url,
    postSolveUrl: data.postSolveUrl || data.post_solve_url,
    numItems: count('numItems', 'num_items'),
    agentNumSolved,
    agentNumCreated,
    agentNumInteracted:
      count('agentNumInteracted', 'agent_num_interacted') || agentNumSolved + agentNumCreated,
    numSolvers: count('numSolvers', 'num_solvers'),
    recentSolvers: data.recentSolvers || data.recent_solvers,
    numCmeCredits: count('numCmeCredits', 'num_cme_credits'),
    agentNumCmeCreditsPotential: count('agentNumCmeCreditsPotential', 'agent_num_cme_credits_potential'),
  };
};

export const Pack = {
  ...BaseModel<Pack>(
    {
      isrl: isrlUtils.fromAny,
      contextIsrl: isrlUtils.fromAny,
      creator: summaryToUser,
      // Empty entries are dropped first, because `summaryToUser` expects a record.
      recentSolvers: (solvers: Incoming[]) => solvers.filter(Boolean).map(summaryToUser),
    },
    {
      id: undefined,
      isrl: undefined,
      contextIsrl: undefined,
      creator: undefined,
      title: undefined,
      desc: undefined,
      mediaUrl: undefined,
      postSolveUrl: undefined,
      status: undefined,
      type: undefined,
      numItems: 0,
      agentNumSolved: 0,
      agentNumCreated: 0,
      agentNumInteracted: 0,
      numSolvers: 0,
      recentSolvers: undefined,
      numCmeCredits: 0,
      agentNumCmeCreditsPotential: 0,
    },
    'Pack',
    { preProcess },
  ),
  // A missing pack is not completed.
  isCompletedByAgent: ({ pack }: { pack?: Pack | null }): boolean =>
    Boolean(pack) && pack?.agentNumInteracted === pack?.numItems,
  /** In whole percent. 0 and 100 are kept for packs not begun and packs done. */
  getAgentPackProgress: ({ pack }: { pack?: Pack | null }): number => {
    // Covers a missing pack and also keeps the division below from having 0 as its divisor.
    if (!pack?.numItems) return 0;
    const percent = ((pack.agentNumInteracted || 0) / pack.numItems) * 100;
    if (percent <= 0) return 0;
    // Rounding alone would blur the ends: 1 of 300 cases rounds to 0 but shows as 1, and 299 of
    // 300 rounds to 100 but shows as 99.
    return percent >= 100 ? 100 : truncateIntoRange(Math.round(percent), 1, 99);
  },
};

/** A named list of packs. */
export interface PackCategory {
  modelName?: string;
  name?: string;
  packs?: Pack[];
  /** The CME credit that its packs offer. */
  cmeAvailable: number;
}

/**
 * `cmeAvailable` is taken under either spelling and is 0 when neither is filled.
 */
export const PackCategory = BaseModel<PackCategory>(
  { packs: Pack.fromJSList },
  { name: undefined, packs: undefined, cmeAvailable: 0 },
  'PackCategory',
  { preProcess: (data) => ({ ...data, cmeAvailable: data.cmeAvailable || data.cme_available || 0 }) },
);
