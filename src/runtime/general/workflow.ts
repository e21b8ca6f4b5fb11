/*
 * Cancels the held tasks once a logout has succeeded, whichever screen key they were listed under.
 */
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { every, type Watcher } from '@/runtime/watchers';
import { cancelHeldTasks } from './heldTasks';

export const generalSagas: Watcher[] = [
  every(USER_LOGOUT.SUCCESS, function* cancelTasksOfScreens() {
    cancelHeldTasks();
  }),
];
