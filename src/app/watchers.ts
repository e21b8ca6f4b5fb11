import { agentWorkflows } from '@/domain/agents/workflow';
import { goalSagas } from '@/domain/economy/goalsWorkflow';
import { economySagas, impactSagas } from '@/domain/economy/workflow';
import { imageGallerySagas } from '@/domain/media/workflow';
import { myUserSagas } from '@/domain/myUser/workflow';
import { orderSagas } from '@/domain/orders/workflow';
import { profileSagas } from '@/domain/profile/workflow';
import { osNotificationSagas } from '@/domain/reminders/workflow';
import { tagSagas } from '@/domain/tags/workflow';
import { tutorialSagas } from '@/domain/tutorial/workflow';
import { generalSagas } from '@/runtime/general/workflow';
import { socketSagas } from '@/runtime/socket/workflow';
import type { Watcher } from '@/runtime/watchers';
import { authSagas } from './launch/authFlow';
import { initializeSagas } from './launch/initialize';
import { incomingSagas } from './links/incoming';
import { kvoSagas } from './links/workflow';
import { pushSagas } from './push/workflow';

/** Every feature's list of watchers, in the order in which the root workflow starts them. */
export const watchers: Watcher[] = [
  ...agentWorkflows,
  ...initializeSagas,
  ...authSagas,
  ...economySagas,
  ...generalSagas,
  ...goalSagas,
  ...imageGallerySagas,
  ...impactSagas,
  ...incomingSagas,
  ...kvoSagas,
  ...myUserSagas,
  ...orderSagas,
  ...osNotificationSagas,
  ...profileSagas,
  ...pushSagas,
  ...socketSagas,
  ...tagSagas,
  ...tutorialSagas,
];
