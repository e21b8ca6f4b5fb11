/*
 * Checks the service functions and the impact saga against a mocked global fetch, so that building
 * the URL, reading the answer, reducing the state and calling back all run for real. A test sets
 * its answer first and then makes its request. There is no store: refresh takes its place by
 * feeding what the saga puts to the impact reducer.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { CVN_ECONOMY_ROOT_URL } from '@/base/settings';
import { getDescription } from '@/models/economy';
import { CVN_INSTITUTION_USER_AGENT_ISRL, CVN_SYSTEM_USER_AGENT_ISRL } from '@/models/fixedAgents';
import { isrlUtils } from '@/models/isrl';
import { impactSummaryActions } from './actions';
import { type ImpactState, impactReducer } from './impactSlice';
import { getAgentTransactions } from './service';
import { impactSagas } from './workflow';

/**
 * The same Response is given to every call, and its body can be read only once, so this serves
 * tests that make a single request.
 */
const answerWith = (answer: unknown) =>
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(answer)));

afterEach(() => {
  vi.restoreAllMocks();
});

it('asks for the first page without an offset, and describes what comes', async () => {
  const institution = isrlUtils.toString(CVN_INSTITUTION_USER_AGENT_ISRL);
  const system = isrlUtils.toString(CVN_SYSTEM_USER_AGENT_ISRL);
  // The pairs differ in one field: the amount for DIPE, the recipient for OCC. The last reason is
  // a name that every object inherits, so a careless lookup would find a function where an empty
  // text is due.
  const fetched = answerWith({
    result: [
      { id: 1, reason: 'DIPE', amount: 20, agent_dest: institution },
      { id: 2, reason: 'DIPE', amount: 21, agent_dest: institution },
      { id: 3, reason: 'OCC', amount: 21, agent_dest: system },
      { id: 4, reason: 'OCC', amount: 21 },
      { id: 5, reason: 'SIS' },
      { id: 6, reason: 'toString' },
    ],
  });

  const { result } = await getAgentTransactions({ reason: 'DIPE', offset: 0, limit: 10 });

  // The offset of 0 is dropped by present, while the reason and the limit stay.
  expect(fetched.mock.calls[0]?.[0]).toBe(
    `${CVN_ECONOMY_ROOT_URL}/economy/api/v1/transaction/agent/?reason=DIPE&limit=10`,
  );
  expect(result?.map(getDescription)).toEqual([
    'Ask collective AI query',
    'CME credit order',
    'Request experts insight order',
    'Insight case creation',
    'Solve offer fulfillment',
    '',
  ]);
});

describe('the Impact summary', () => {
  /** Asks as the app does; tells what the state became and what the one who asked heard. */
  const refresh = async (before?: ImpactState) => {
    // All callbacks write into one list, so the expectations cover their order as well.
    const heard: unknown[] = [];
    let state = before;
    const action = impactSummaryActions.getImpactSummaryData({
      intervalEndDateTime: '2024-05-20T12:00:00.000Z',
      successCallback: ({ result }) => heard.push(result.totals),
      failureCallback: ({ errors }) => heard.push(errors),
      alwaysCallback: () => heard.push('always'),
    });
    const channel = stdChannel();
    // What the saga puts reaches the reducer but not the channel, so it can't set off anything
    // that listens there.
    const dispatch = (put: UnknownAction) => {
      state = impactReducer(state, put);
    };
    // Runs the workers themselves without their watchers, so how overlapping requests are treated
    // is not covered here. The promises settle when the workers have ended, and only then are the
    // state and the list complete.
    await Promise.all(
      impactSagas
        .filter(({ pattern }) => pattern === action.type)
        .map(({ worker }) =>
          runSaga({ channel, dispatch, getState: () => ({}) }, worker, action).toPromise(),
        ),
    );
    return { state, heard };
  };

  it('comes into the state, and to the one who asked', async () => {
    // Text, an object and an empty date stand where other types belong. They have to become
    // undefined without taking the good values beside them along.
    const fetched = answerWith({
      result: {
        totals: { net: 4, earned: 'a lot' },
        buckets: [{ net: 4, spent: {}, start_datetime: '2024-05-06T00:00:00+00:00' }, { start_datetime: '' }],
      },
    });

    const { state, heard } = await refresh();

    // Only the end time is given by refresh; the weekly unit, the 52 buckets and their inclusion
    // come from the defaults of the action.
    expect(fetched.mock.calls[0]?.[0]).toBe(
      `${CVN_ECONOMY_ROOT_URL}/economy/api/v2/impact/agent/summary?interval_end_datetime=` +
        '2024-05-20T12%3A00%3A00.000Z&bucket_time_interval_unit=W&num_buckets=52&include_buckets=true',
    );
    expect(state).toMatchObject({ totals: { net: 4 }, bucketTimeIntervalUnit: 'W' });
    expect(state?.impactChartData?.[0]?.startDatetime?.toDate()).toEqual(new Date('2024-05-06T00:00:00Z'));
    expect(state?.totals?.earned).toBeUndefined();
    expect(state?.impactChartData?.[0]?.spent).toBeUndefined();
    expect(state?.impactChartData?.[1]?.startDatetime).toBeUndefined();
    expect(heard).toEqual([expect.objectContaining({ net: 4 }), 'always']);
  });

  it('stays as it was when the service refuses', async () => {
    answerWith({ errors: [{ title: 'Closed' }] });
    const before: ImpactState = { totals: { net: 4 } };
    const { state, heard } = await refresh(before);
    // Asks for the very same object: with a balance already there, a refusal must not cause a new
    // state.
    expect(state).toBe(before);
    expect(heard).toEqual([[expect.objectContaining({ title: 'Closed' })], 'always']);
  });
});

it('hands on what went wrong', async () => {
  answerWith({ errors: [{ title: 'Closed' }] });
  // Errors come back as a value and the promise is not rejected, so callers have to look at them.
  expect(await getAgentTransactions({})).toEqual({ result: undefined, errors: [{ title: 'Closed' }] });
});
