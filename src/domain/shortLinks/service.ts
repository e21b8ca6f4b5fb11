/*
 * Fetches the hash of a case, creating it if need be.
 */
import { get, readReply } from '@/base/http';
import { API_VERSION_PATH, rootUrl } from '@/base/settings';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { ItemHash } from './actions';

/**
 * The service replies with bare text, so the uuid is taken from the isrl that was asked about.
 */
export const getOrCreateOvh = async (isrl: AnyIsrl, getShort = false) =>
  readReply(
    await get<string>(`${rootUrl}/kvou${API_VERSION_PATH.V1}/isrl/`, {
      isrl: isrlUtils.toString(isrl),
      get_short: getShort,
    }),
    (hash): ItemHash => ({ itemObjectUuid: isrlUtils.fromAny(isrl)?.objectUuid ?? '', hash }),
  );
