/*
 * Builds the market service's addresses for packs and CME credit by putting identifiers behind
 * fixed roots.
 */
import { API_VERSION_PATH, CVN_MARKET_ROOT_URL } from '@/base/settings';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';

/**
 * The version stands behind `/cases` here, whereas item addresses have it right after their root.
 */
const MARKET_CASES_ROOT = `${CVN_MARKET_ROOT_URL}/cases${API_VERSION_PATH.V1}`;

export const MARKET_PACK_ENDPOINT = `${MARKET_CASES_ROOT}/pack`;
export const CME_CREDIT_ENDPOINT = `${MARKET_CASES_ROOT}/cme_credit/context_isrl`;
export const CME_AGENT_ENDPOINT = `${MARKET_CASES_ROOT}/cme_credit/agent_isrl`;

// The text of an identifier is safe in a path as it is, its closing "=" included.
export const getPackUrl = ({ packIsrl }: { packIsrl: AnyIsrl }) =>
  `${MARKET_PACK_ENDPOINT}/${isrlUtils.toString(packIsrl)}`;
/**
 * The text goes into the path unescaped. Unlike `getPackUrl`, this takes the finished text and not
 * the identifier object.
 */
export const buildCmeCreditEndpoint = (caseIsrlText: string) => `${CME_CREDIT_ENDPOINT}/${caseIsrlText}`;
export const buildCmeSummaryEndpoint = (userIsrlText: string) =>
  `${CME_AGENT_ENDPOINT}/${userIsrlText}/summary`;
export const buildCmeCertificateEndpoint = (userIsrlText: string) =>
  `${CME_AGENT_ENDPOINT}/${userIsrlText}/certificate`;
