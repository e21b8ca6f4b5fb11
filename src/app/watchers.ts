import { tutorialSagas } from '@/features/account/state/tutorials';
import { myUserSagas } from '@/features/account/state/workflow';
import { agentWorkflows } from '@/runtime/agents/workflow';
import { generalSagas } from '@/runtime/general/workflow';
import { imageGallerySagas } from '@/runtime/media/workflow';
import { socketSagas } from '@/runtime/socket/workflow';
import type { Watcher } from '@/runtime/watchers';
import { initializeSagas } from './launch/initialize';
import { launchStandIn } from './launch/standIn';

/** Every feature's list of watchers, in the order in which the root workflow starts them. */
export const watchers: Watcher[] = [
  ...agentWorkflows,
  ...initializeSagas,
  ...launchStandIn,
  ...generalSagas,
  ...imageGallerySagas,
  ...myUserSagas,
  ...socketSagas,
  ...tutorialSagas,
];
