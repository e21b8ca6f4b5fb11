import { memberSagas } from '@/domain/access/membersWorkflow';
import { settingSagas } from '@/domain/access/settingsWorkflow';
import { groupSagas } from '@/domain/agents/groupsWorkflow';
import { userSagas } from '@/domain/agents/usersWorkflow';
import { agentWorkflows } from '@/domain/agents/workflow';
import { chatSagas } from '@/domain/chats/workflow';
import { goalSagas } from '@/domain/economy/goalsWorkflow';
import { economySagas, impactSagas } from '@/domain/economy/workflow';
import { feedSagas } from '@/domain/feeds/workflow';
import { homeSagas } from '@/domain/home/workflow';
import { inboxSagas } from '@/domain/inbox/workflow';
import { imageGallerySagas } from '@/domain/media/workflow';
import { myUserSagas } from '@/domain/myUser/workflow';
import { noteSagas } from '@/domain/notes/workflow';
import { offerSagas } from '@/domain/offers/workflow';
import { orderSagas } from '@/domain/orders/workflow';
import { profileSagas } from '@/domain/profile/workflow';
import { recommendationSagas } from '@/domain/recommendations/workflow';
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
  ...economySagas,
  ...feedSagas,
  ...chatSagas,
  ...generalSagas,
  ...homeSagas,
  ...goalSagas,
  ...groupSagas,
  ...imageGallerySagas,
  ...impactSagas,
  ...inboxSagas,
  ...incomingSagas,
  ...kvoSagas,
  ...memberSagas,
  ...myUserSagas,
  ...noteSagas,
  ...offerSagas,
  ...orderSagas,
  ...osNotificationSagas,
  ...ownStepSagas,
  ...whichStaysSagas,
  ...profileSagas,
  ...pushSagas,
  ...recommendationSagas,
  ...settingSagas,
  ...shortLinkSagas,
  ...socketSagas,
  ...tagSagas,
  ...tutorialSagas,
  ...userSagas,
];
