import { caseSagas } from '@/domain/cases/workflow';
import { cmeSagas } from '@/domain/cme/workflow';
import { insightSagas } from '@/domain/insights/workflow';
import { postingSagas } from '@/domain/orders/postingWorkflow';
import { packSagas, trainingSagas } from '@/domain/packs/workflow';
import { searchSagas } from '@/domain/search/workflow';
import { solveSagas } from '@/domain/solving/workflow';
import type { Watcher } from '@/runtime/watchers';

/** No first screen needs these, so their code comes after it. What was asked of them by then is caught up on. */
export const laterWatchers: Watcher[] = [
  ...cmeSagas,
  ...caseSagas,
  ...insightSagas,
  ...packSagas,
  ...postingSagas,
  ...searchSagas,
  ...solveSagas,
  ...trainingSagas,
];
