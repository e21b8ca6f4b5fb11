import { select, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { INITIALIZE } from '@/runtime/auth/actions';
import { sessionUuid } from './selectors';

/** What opens the app happens before analytics has started, and would go uncounted. */
export function* trackOpening(object: string, properties?: Record<string, unknown>) {
  if (!(yield* select(sessionUuid))) yield* take(INITIALIZE.SUCCESS);
  track(object, ANALYTICS_ACTION_EVENTS.TRIGGERED, properties);
}
