import { osNotificationSagas } from '@/features/account/state/notificationReminder';
import { tutorialSagas } from '@/features/account/state/tutorials';
import { myUserSagas } from '@/features/account/state/workflow';
import { profileSagas } from '@/features/profile/state/workflow';
import { tagSagas } from '@/features/tags/state/workflow';
import { agentWorkflows } from '@/runtime/agents/workflow';
import { impactSagas } from '@/runtime/economy/workflow';
import { generalSagas } from '@/runtime/general/workflow';
import { imageGallerySagas } from '@/runtime/media/workflow';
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
  ...generalSagas,
  ...imageGallerySagas,
  ...impactSagas,
  ...incomingSagas,
  ...kvoSagas,
  ...myUserSagas,
  ...osNotificationSagas,
  ...profileSagas,
  ...pushSagas,
  ...socketSagas,
  ...tagSagas,
  ...tutorialSagas,
];
