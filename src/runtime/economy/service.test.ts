/*
 * Checks which addresses the economy requests ask for and how their answers are read, with fetch
 * replaced so that nothing goes over the network. Each test prepares one answer, makes one request
 * and looks at the address, the converted result or the errors. Afterwards the real fetch is put
 * back, so no answer reaches the next test.
 */
import { CVN_ECONOMY_ROOT_URL } from '@/base/settings';
import { getDescription } from '@/models/economy';
import { CVN_INSTITUTION_USER_AGENT_ISRL, CVN_SYSTEM_USER_AGENT_ISRL } from '@/models/fixedAgents';
import { isrlUtils } from '@/models/isrl';
import { getAgentTransactions, getImpactSummaryData } from './service';

/**
 * A Response can be read only once and every call gets this same one, so a prepared answer is good
 * for a single request.
 */
const answerWith = (answer: unknown) =>
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(answer)));

afterEach(() => {
  vi.restoreAllMocks();
});

it('asks for the first page without an offset, and describes what comes', async () => {
  const institution = isrlUtils.toString(CVN_INSTITUTION_USER_AGENT_ISRL);
  const system = isrlUtils.toString(CVN_SYSTEM_USER_AGENT_ISRL);
  // The amounts 20 and 21 tell the two DIPE descriptions apart, the destination the two OCC ones.
  // The reason toString is also a name that plain objects inherit: it must give an empty
  // description, not a function.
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

  // An offset of 0 is left out of the address, while the limit of 10 is sent.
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

it('reads the Impact summary', async () => {
  const fetched = answerWith({
    result: { totals: { net: 4 }, buckets: [{ net: 4, start_datetime: '2024-05-06T00:00:00+00:00' }] },
  });

  const { result } = await getImpactSummaryData('2024-05-20T12:00:00.000Z', 'W', 52, true);

  expect(fetched.mock.calls[0]?.[0]).toBe(
    `${CVN_ECONOMY_ROOT_URL}/economy/api/v2/impact/agent/summary?interval_end_datetime=` +
      '2024-05-20T12%3A00%3A00.000Z&bucket_time_interval_unit=W&num_buckets=52&include_buckets=true',
  );
  expect(result?.totals).toEqual({ net: 4 });
  expect(result?.buckets?.[0]?.startDatetime?.toDate()).toEqual(new Date('2024-05-06T00:00:00Z'));
});

it('hands on what went wrong', async () => {
  answerWith({ errors: [{ title: 'Closed' }] });
  expect(await getAgentTransactions({})).toEqual({ result: undefined, errors: [{ title: 'Closed' }] });
});
