import { get, post } from '@/base/http';
import { apiUrlV3 } from '@/base/settings';
import { Tag } from '@/models/tag';
import type { GetSearchTags } from './actions';

const TAGS_URL = `${apiUrlV3}/tags`;

export const getSearchTags = async ({ query, tagUuids }: Pick<GetSearchTags, 'query' | 'tagUuids'>) => {
  const reply = await get<object[]>(TAGS_URL, { q: query || undefined, ids: tagUuids });
  // An answer without a result is an answer: nothing was found.
  return reply && { errors: reply.errors, result: reply.result ? Tag.fromApiDataList(reply.result) : null };
};

export const postTag = async ({ clientGeneratedUuid, name }: Tag) => {
  const reply = await post<object>(TAGS_URL, { client_generated_uuid: clientGeneratedUuid, name }, true);
  return reply && { errors: reply.errors, result: reply.result ? Tag.fromApiData(reply.result) : undefined };
};
