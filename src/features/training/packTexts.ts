/*
 * Builds short lines of text about packs, translating the words first and only then changing their
 * case.
 */
import { t } from '@/base/strings';
import { formatCount } from '@/features/feeds/entryRules';
import { Pack } from '@/models/pack';

export const progressText = (pack?: Pack) =>
  `${Pack.getAgentPackProgress({ pack })}% ${t('complete').toLowerCase()}`;

/**
 * Exactly 1 takes the singular word; 0 takes the plural.
 */
export const solversText = ({ numSolvers }: Pack) =>
  `${formatCount(numSolvers)} ${t(numSolvers === 1 ? 'solver' : 'solvers').toLowerCase()}`;

/** "3 of 10 CASES COMPLETED" */
export const shareText = (part: number, whole: number, ofWhat: string) =>
  `${formatCount(part)} ${t('of').toLowerCase()} ${formatCount(whole)} ${ofWhat.toUpperCase()}`;
