/*
 * Fetches packs from the market service and turns the raw replies into models.
 */
import { get, readReply } from '@/base/http';
import { getPackUrl, MARKET_PACK_ENDPOINT } from '@/domain/marketPaths';
import type { Incoming } from '@/models/incoming';
import type { AnyIsrl } from '@/models/isrl';
import { Pack, PackCategory } from '@/models/pack';
import type { GetPacks } from './actions';

export const getPacks = async ({
  filters,
  offset,
  limit,
}: Pick<GetPacks, 'filters' | 'offset' | 'limit'>) => {
  // This call has always sent its arguments as a list of pairs, each under its position: "0[]=offset&0[]=0".
  const pairs = Object.entries({ filters, offset: offset ?? 0, limit }).filter(([, value]) => value != null);
  // Numbers the pairs by position. Without filters and limit, `{ 0: ['offset', 0] }` is left: the
  // offset of 0 stays, because the filter above drops null and undefined only.
  const reply = await get<Incoming[]>(MARKET_PACK_ENDPOINT, Object.fromEntries(pairs.entries()));
  return readReply(reply, (categories) => PackCategory.fromApiDataList(categories));
};

export const getPack = async ({ packIsrl }: { packIsrl: AnyIsrl }) =>
  readReply(await get<Incoming>(getPackUrl({ packIsrl })), (pack) => Pack.fromApiData(pack));
