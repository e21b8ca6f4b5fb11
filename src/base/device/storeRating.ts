import { STORE_URL } from '@/base/settings';
import { openLink } from './openLink';

export const hasStore = true;

/** Leads to the app's page in the store of this platform; gives whether that opened. */
export const openStoreRating = () => openLink(STORE_URL);
