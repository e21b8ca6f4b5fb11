import { rootUrl } from '@/base/settings';
import { openLink } from './openLink';

/** A browser has no store: the service's own site stands in. */
export const openStoreRating = () => openLink(new URL(rootUrl || '/', window.location.href).href);
