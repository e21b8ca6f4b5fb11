import { get, type ServiceError } from '@/base/http';
import { apiUrlV2 } from '@/base/settings';
import type { ServerAppVersionData } from './actions';

/** The names under which the service keeps version records. */
export const AppVersionName = {
  API: 'api',
  SCORE: 'score',
  ONTOLOGY: 'ont',
  IOS: 'ios',
  ANDROID: 'android',
  NOTE_EDITOR: 'noteEditor',
  TEMP: 'temp',
  DEV: 'dev',
  STAGING: 'staging',
  BETA: 'beta',
  PROD: 'prod',
} as const;

export type AppVersionName = (typeof AppVersionName)[keyof typeof AppVersionName];

type Versions = Record<string, ServerAppVersionData | undefined>;

/** Unlike other calls, this one is answered with its records at the top level. */
export const getServerAppVersions = async (name: AppVersionName) => {
  const reply = await get(`${apiUrlV2}/versions/`, { name }, true);
  const { result: _, errors, ...versions } = (reply ?? {}) as Record<string, unknown>;
  return { result: versions as Versions, errors: errors as ServiceError[] | undefined };
};

export const appVersionApi = { AppVersionName, getServerAppVersions };
