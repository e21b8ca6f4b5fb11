/*
 * Talks to the market service about CME credits, summaries and certificates. Identifiers go out as
 * text, and `readReply` turns what comes back into models. Redeeming goes through `postOnce` under
 * a name built from the case, and `findRedeemedCredit` lets a caller learn whether an earlier try
 * got through.
 */
import { get, nameWish, post, postOnce, readReply } from '@/base/http';
import {
  buildCmeCertificateEndpoint,
  buildCmeCreditEndpoint,
  buildCmeSummaryEndpoint,
} from '@/domain/marketPaths';
import { CmeCertificate, CmeCredit, CmeSummary } from '@/models/cme';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { CmeSurvey } from './actions';

const creditUrl = (contextIsrl: AnyIsrl) => buildCmeCreditEndpoint(isrlUtils.toString(contextIsrl));

export const getCmeCredit = async ({ contextIsrl }: { contextIsrl: AnyIsrl }) =>
  readReply(await get<Incoming>(creditUrl(contextIsrl)), CmeCredit.fromApiData);

/** There is one credit for a case, whatever the answers about it. */
export const nameCmeSurvey = ({ contextIsrl }: CmeSurvey) => nameWish(creditUrl(contextIsrl), 'redeem');

/**
 * Sends the credit's type, amount and price as the user saw them, along with the answers. The wish
 * depends on the case alone, so a repeat with other answers still counts as the same redemption.
 */
export const submitCmeSurvey = async (survey: CmeSurvey) =>
  readReply(
    await postOnce<Incoming>(
      creditUrl(survey.contextIsrl),
      {
        expected_credit_type: survey.cmeCredit.creditType,
        expected_credits: survey.cmeCredit.credits,
        expected_price: survey.expectedPrice,
        improved_knowledge: survey.improvedReasoning,
        improved_practice_specific: survey.improvedAwareness,
        improved_practice_general: survey.improvedApproach,
        improved_none: survey.noImprovement,
        currency: survey.currency,
        stripe_source_token: survey.stripeSourceToken,
      },
      { wish: nameCmeSurvey(survey) },
    ),
    CmeCredit.fromApiData,
  );

/** Null when the credit has yet to be paid for. */
export const findRedeemedCredit = async (survey: CmeSurvey) => {
  const { result, errors } = await getCmeCredit(survey);
  // A missing result stays as it is, with its errors beside it. A credit without `redeemedAt`
  // becomes null, so that only a redeemed one counts as found.
  return { result: result && (result.redeemedAt ? result : null), errors };
};

export const getUserCmeSummary = async ({ userIsrl }: { userIsrl: AnyIsrl }) =>
  readReply(
    await get<Incoming>(buildCmeSummaryEndpoint(isrlUtils.toString(userIsrl))),
    CmeSummary.fromApiData,
  );

/**
 * One request covers several cases and asks for a single certificate.
 */
export const generateCmeCertificate = async (request: {
  userIsrl: AnyIsrl;
  contextIsrls: readonly AnyIsrl[];
}) =>
  readReply(
    await post<Incoming>(buildCmeCertificateEndpoint(isrlUtils.toString(request.userIsrl)), {
      context_isrls: request.contextIsrls.map(isrlUtils.toString),
    }),
    CmeCertificate.fromApiData,
  );
