import { API_VERSION_PATH, CVN_SEARCH_ROOT_URL } from '@/base/settings';

export const SEARCH_BASE_API_URL_V2 = `${CVN_SEARCH_ROOT_URL}${API_VERSION_PATH.V2}`;

/** Where a question's answer type says that its terms are looked up. */
export const SEARCH_ONTOLOGY_API_URL_V2 = `${SEARCH_BASE_API_URL_V2}/ontology/`;

export const DIAGNOSIS_FILTER = '5a353bd3-b41c-5e18-a088-c40fe13d0cfe';
export const SEARCH_GENERAL_FILTER = '7c21b6c5-cf11-5af9-893b-743f004c97f5';
