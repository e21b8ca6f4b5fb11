import { serviceTime } from '@/base/clock';
import { parseLink } from './links';
import { getPreviewDataCache, trimPreviews } from './previewCache';
import type { PreviewData } from './previewData';

const DEFAULT_TIMEOUT = 5000;
const FRESH_FOR = 7 * 24 * 60 * 60 * 1000;

// The table of character references is large, and many chats have no links.
const fetchPreview = (link: string, timeout: number): Promise<PreviewData> =>
  import('./fetchPreview').then(
    (reader) => reader.fetchPreview(link, timeout),
    () => ({}),
  );

/** The preview of the link in a text; never fails. An old record is given at once and renewed behind it. */
export const getPreviewData = async (
  text: string,
  requestTimeout = DEFAULT_TIMEOUT,
): Promise<PreviewData> => {
  const parsedLink = parseLink(text);
  if (!parsedLink || /^ftp:/i.test(parsedLink)) return {};
  trimPreviews();
  const stored = getPreviewDataCache({ parsedLink });
  if (stored?.retrievedAt && stored.retrievedAt > serviceTime() - FRESH_FOR) return stored;
  const fetched = fetchPreview(parsedLink, requestTimeout);
  return stored ?? fetched;
};
