import { groupSagas } from '@/domain/agents/groupsWorkflow';
import { userSagas } from '@/domain/agents/usersWorkflow';
import { agentWorkflows } from '@/domain/agents/workflow';
import { goalSagas } from '@/domain/economy/goalsWorkflow';
import { feedSagas } from '@/domain/feeds/workflow';
import { homeSagas } from '@/domain/home/workflow';
import { inboxSagas } from '@/domain/inbox/workflow';
import { imageGallerySagas } from '@/domain/media/workflow';
import { myUserSagas } from '@/domain/myUser/workflow';
import { osNotificationSagas } from '@/domain/reminders/workflow';
import { shortLinkSagas } from '@/domain/shortLinks/workflow';
import { tagSagas } from '@/domain/tags/workflow';
import { tutorialSagas } from '@/domain/tutorial/workflow';
import { generalSagas } from '@/runtime/general/workflow';
import { socketSagas } from '@/runtime/socket/workflow';
import { ownStepSagas } from '@/runtime/steps/sending';
import { whichStaysSagas } from '@/runtime/steps/whichStays';
import type { Watcher } from '@/runtime/watchers';
import { authSagas } from './launch/authFlow';
import { initializeSagas } from './launch/initialize';
import { incomingSagas } from './links/incoming';
import { kvoSagas } from './links/workflow';
import { pushSagas } from './push/workflow';

/** The watchers that start with the store, in this order. The others stand in `laterWatchers`. */
export const watchers: Watcher[] = [
  ...agentWorkflows,
  ...initializeSagas,
  ...authSagas,
  ...feedSagas,
  ...generalSagas,
  ...homeSagas,
  ...goalSagas,
  ...groupSagas,
  ...imageGallerySagas,
  ...inboxSagas,
  ...incomingSagas,
  ...kvoSagas,
  ...myUserSagas,
  ...osNotificationSagas,
  ...ownStepSagas,
  ...whichStaysSagas,
  ...pushSagas,
  ...shortLinkSagas,
  ...socketSagas,
  ...tagSagas,
  ...tutorialSagas,
  ...userSagas,
];
