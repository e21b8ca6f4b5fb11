import { memberSagas } from '@/domain/access/membersWorkflow';
import { settingSagas } from '@/domain/access/settingsWorkflow';
import { caseSagas } from '@/domain/cases/workflow';
import { chatSagas } from '@/domain/chats/workflow';
import { cmeSagas } from '@/domain/cme/workflow';
import { economySagas, impactSagas } from '@/domain/economy/workflow';
import { insightSagas } from '@/domain/insights/workflow';
import { noteSagas } from '@/domain/notes/workflow';
import { offerSagas } from '@/domain/offers/workflow';
import { postingSagas } from '@/domain/orders/postingWorkflow';
import { orderSagas } from '@/domain/orders/workflow';
import { packSagas, trainingSagas } from '@/domain/packs/workflow';
import { profileSagas } from '@/domain/profile/workflow';
import { recommendationSagas } from '@/domain/recommendations/workflow';
import { searchSagas } from '@/domain/search/workflow';
import { solveSagas } from '@/domain/solving/workflow';
import type { Watcher } from '@/runtime/watchers';

/** No first screen needs these, so their code comes after it. What was asked of them by then is caught up on. */
export const laterWatchers: Watcher[] = [
  ...caseSagas,
  ...chatSagas,
  ...cmeSagas,
  ...economySagas,
  ...impactSagas,
  ...insightSagas,
  ...memberSagas,
  ...noteSagas,
  ...offerSagas,
  ...orderSagas,
  ...packSagas,
  ...postingSagas,
  ...profileSagas,
  ...recommendationSagas,
  ...searchSagas,
  ...settingSagas,
  ...solveSagas,
  ...trainingSagas,
];
