/*
 * Follows one credit from a refused redemption to its certificate, against a served app. The steps
 * build on each other: the balance set on the service decides whether redeeming works, and
 * certifying works only afterwards.
 */
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import type { CmeCredit } from '@/models/cme';
import type { Callbacks } from '@/runtime/callbacks';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { cmeActions } from './actions';
import { cmeSelectors } from './selectors';

const service = await serveApp();
/**
 * Resolves with whatever the first callback gets, so a refusal doesn't throw: the caller has to
 * look at the value.
 */
const outcome = (ask: (callbacks: Callbacks<unknown, unknown>) => unknown) =>
  new Promise((resolve) => void ask({ successCallback: resolve, failureCallback: resolve }));

test('a credit is redeemed once there is Impact enough, also over a try that hangs, and only then certified', async () => {
  const questions = [{ title: 'Why?', answers: [{ by: 7, terms: ['Gout'] }] }];
  const { isrl: contextIsrl } = await service.control('POST', 'cases', {
    title: 'Credit',
    givesCme: true,
    questions,
  });
  // Too little for the price, so the first try is refused and the certificate after it too.
  await service.control('POST', 'impact', { user_id: 7, net: 1 });
  const { dispatch, getState } = await startSignedIn(service);
  const credit = () => cmeSelectors.cmeCreditForContextIsrl(getState(), { contextIsrl }) as CmeCredit;
  await outcome((heard) => dispatch(cmeActions.getCmeCredit({ contextIsrl, ...heard })));
  const answers = {
    improvedReasoning: true,
    improvedAwareness: true,
    improvedApproach: false,
    noImprovement: false,
  };
  const survey = {
    ...answers,
    contextIsrl,
    cmeCredit: credit(),
    expectedPrice: credit().order?.price,
    currency: 'IMP' as const,
  };
  const redeem = () => outcome((heard) => dispatch(cmeActions.submitCmeSurvey({ ...survey, ...heard })));
  const certify = () =>
    outcome((heard) =>
      dispatch(cmeActions.generateCmeCertificate({ contextIsrls: [contextIsrl], ...heard })),
    );

  expect(await redeem()).toMatchObject({ errors: [{ code: 'CVN-MARKET-APPS-ZUROR-CME-ERR-7' }] });
  expect(await certify()).toMatchObject({ errors: [{ title: 'Not redeemed' }] });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  // Brings the raised balance into the store.
  await outcome((heard) => dispatch(impactSummaryActions.getImpactSummaryData(heard)));
  await service.control('POST', 'fault', { match: 'POST /', hang: true });
  // The log growing shows that the hanging try has reached the service before the next one starts.
  const before = (await service.control('GET', 'log')).length;
  void redeem();
  await vi.waitFor(async () => expect((await service.control('GET', 'log')).length).toBeGreaterThan(before));
  await service.control('POST', 'impact', { user_id: 7, net: 50 });
  // The same survey for the same case: this try takes the place of the one that hangs.
  await redeem();
  // The price must go off once. Had both tries counted, the balance would be 50 less twice the
  // price.
  await vi.waitFor(() => expect(getImpactNet(getState())).toBe(50 - Number(survey.expectedPrice)));
  // The answers come back under the service's names: `improvedReasoning` as `improvedKnowledge`,
  // for example.
  expect(credit()).toMatchObject({
    redeemedAt: expect.anything(),
    improvedKnowledge: true,
    improvedPracticeSpecific: true,
    improvedPracticeGeneral: false,
    improvedNone: false,
  });
  expect(await certify()).toMatchObject({ totalCmeCredits: 1 });
});
