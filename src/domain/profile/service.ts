import { ClassId } from '@/base/enums';
import { get, readReply } from '@/base/http';
import { API_VERSION_PATH, apiUrlV2, apiUrlV3, CVN_MARKET_ROOT_URL } from '@/base/settings';
import { economyEndpoints } from '@/domain/economy/service';
import { Association } from '@/models/affiliation';
import { createAgentIsrl } from '@/models/agent';
import type { Incoming } from '@/models/incoming';
import { isrlUtils } from '@/models/isrl';
import { Specialty } from '@/models/tag';
import { LIMIT_DEFAULT_ASSOCS, LIMIT_DEFAULT_SPECIALTIES, type profileActions } from './actions';
import type { BasicStats } from './slice';

type Request<Name extends keyof typeof profileActions> = ReturnType<(typeof profileActions)[Name]>;

export const profileStatsApi = {
  getBasicStats: (userId: number) => {
    const isrl = isrlUtils.toString(createAgentIsrl(ClassId.USER, userId));
    return get<BasicStats>(
      `${CVN_MARKET_ROOT_URL}/market${API_VERSION_PATH.V1}/agent/${isrl}/stats`,
      {},
      true,
    );
  },
  /** What the signed-in user has earned and spent between two instants, as ISO 8601 texts. */
  getImpactStats: (startTime: string, endTime: string) =>
    get<{ impact: number }>(economyEndpoints.ECONOMY_AGENT_SUMMARY_ENDPOINT, { startTime, endTime }, true),
};

export const profileSearchApi = {
  searchSpecialties: async ({ payload }: Request<'searchSpecialtiesRequest'>) => {
    const { query, selectedSpecialties, limit = LIMIT_DEFAULT_SPECIALTIES, offset } = payload;
    const selected = selectedSpecialties.flatMap(({ id }) => id || []);
    const params = { limit, offset, query, ...(selectedSpecialties.length > 0 && { selected }) };
    return readReply(await get<Incoming[]>(`${apiUrlV3}/specialties.json`, params), (list) =>
      Specialty.fromApiDataList(list),
    );
  },
  searchAssociations: async ({ payload }: Request<'searchAssociationsRequest'>) => {
    const { searchTerm, limit = LIMIT_DEFAULT_ASSOCS, offset } = payload;
    const params = { q: searchTerm, limit, offset };
    return readReply(await get<Incoming[]>(`${apiUrlV2}/search/associations/`, params), (list) =>
      Association.fromApiDataList(list),
    );
  },
};
