import { get, put, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_RECOMMENDATION_ROOT_URL } from '@/base/settings';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { FilterPreference, Recommendation } from '@/models/recommendation';

const ROOT = `${CVN_RECOMMENDATION_ROOT_URL}${API_VERSION_PATH.V1}`;

interface Position {
  skip: boolean;
  itemIsrl?: AnyIsrl;
  currentId?: number | string | null;
}

export const getNextRecommendations = async ({ skip, itemIsrl, currentId }: Position) =>
  readReply(
    await get<Incoming[]>(`${ROOT}/get-next-recommendations/`, {
      skip: Boolean(skip),
      current_item_isrl: isrlUtils.toString(itemIsrl) || undefined,
      current_id: currentId || undefined,
    }),
    (list) => Recommendation.fromApiDataList(list),
  );

/** With tags, these become the user's preference. */
export const getOrCreateFilterPreference = async (tagUuids?: readonly string[]) =>
  readReply(
    await put<Incoming>(
      `${ROOT}/filter-preference/`,
      tagUuids && { filter_preference_dict: { tag_uuids: tagUuids } },
    ),
    (preference) => FilterPreference.fromApiData(preference),
  );
