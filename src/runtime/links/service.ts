/*
 * Asks the service where a link leads, and for new links to share. The first answer is turned into
 * an InstructionMessage, the second is handed on as text together with its errors.
 */
import { get, readReply } from '@/base/http';
import { rootUrl } from '@/base/settings';
import type { UrlParams } from '@/base/urls';
import type { Incoming } from '@/models/incoming';
import { InstructionMessage } from '@/models/instructionMessage';
import { isrlUtils } from '@/models/isrl';
import type { GetUrl } from './actions';

/** Where the link with this hash leads. */
export const getKvoResponse = async (hash: string, query: UrlParams = {}) =>
  readReply(await get<Incoming>(`${rootUrl}/i/${encodeURIComponent(hash)}.json`, query), (message) =>
    InstructionMessage.fromApiData(message),
  );

type ShareLink = Pick<GetUrl, 'hash' | 'isrl' | 'params' | 'expiring' | 'shorten'>;

/** A link to a case, for sharing. */
export const getUrl = async ({ hash, isrl, params, expiring = false, shorten = false }: ShareLink) => {
  // Missing and empty params both count as none and stay out of the query.
  const hasParams = Object.keys(params ?? {}).length > 0;
  const reply = await get<string>(`${rootUrl}/kvou/api/v1/url`, {
    hash,
    isrl: isrlUtils.toString(isrl) || undefined,
    expiring,
    shorten,
    ...(hasParams && { params }),
  });
  // Without a reply both fields are undefined, so callers can't take missing errors for success.
  return { result: reply?.result, errors: reply?.errors };
};
