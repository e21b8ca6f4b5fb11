import { put } from 'typed-redux-saga';
import { succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import { GET_IMPACT_SUMMARY_DATA as FAMILY, impactSummaryActions } from './actions';
import { getImpactSummaryData } from './service';

type Request = ReturnType<typeof impactSummaryActions.getImpactSummaryData>;

function* _getImpactSummaryData(action: Request) {
  const {
    bucketTimeIntervalUnit,
    numBuckets,
    intervalEndDateTime,
    includeBuckets,
    uuid: _,
    ...callbacks
  } = action.payload;
  const reply = yield* callWithRetry(
    action,
    FAMILY,
    getImpactSummaryData,
    intervalEndDateTime,
    bucketTimeIntervalUnit,
    numBuckets,
    includeBuckets,
  );
  const result = takeResult(reply, callbacks);
  if (!result) return;
  yield* put(
    impactSummaryActions.setImpactSummaryData({ impactSummaryData: result, bucketTimeIntervalUnit }),
  );
  yield* put(impactSummaryActions.getImpactSummaryDataSuccess());
  succeed(callbacks, { result });
}

export const impactSagas: Watcher[] = [takeLatestWithKey(FAMILY.REQUEST, _getImpactSummaryData, 'uuid')];
