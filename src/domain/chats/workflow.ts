/*
 * Joins the watchers of the chat's separate workflows into one flat list, so that whoever starts
 * them needs to know this list and not its parts.
 */
import type { Watcher } from '@/runtime/watchers';
import { changeSagas } from './changeWorkflow';
import { earlyEventSagas } from './earlyEvents';
import { loadSagas } from './loadWorkflow';
import { reactionSagas } from './reactionWorkflow';
import { roomSagas } from './roomWorkflow';
import { sendSagas } from './sendWorkflow';
import { typingSagas } from './typingWorkflow';

export const chatSagas: Watcher[] = [
  ...roomSagas,
  ...loadSagas,
  ...sendSagas,
  ...changeSagas,
  ...typingSagas,
  ...reactionSagas,
  ...earlyEventSagas,
];
