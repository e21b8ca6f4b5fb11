import { useState } from 'react';
import type { FeedItem } from '@/models/feedItem';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';

/** The cases that are ticked, in the order of ticking. */
export const useSelection = () => {
  const [isrls, setIsrls] = useState<AnyIsrl[]>([]);
  // The same functions for good, so that ticking one row draws no other again.
  const [changes] = useState(() => ({
    toggle: ({ itemIsrl }: FeedItem) =>
      setIsrls((ticked) =>
        isrlUtils.contains(ticked, itemIsrl)
          ? ticked.filter((isrl) => !isrlUtils.isEqual(isrl, itemIsrl))
          : [...ticked, itemIsrl],
      ),
    selectAll: (entries: readonly FeedItem[] = []) => setIsrls(entries.map(({ itemIsrl }) => itemIsrl)),
    clear: () => setIsrls((ticked) => (ticked.length > 0 ? [] : ticked)),
  }));
  return { isrls, has: ({ itemIsrl }: FeedItem) => isrlUtils.contains(isrls, itemIsrl), ...changes };
};

export type EntrySelection = ReturnType<typeof useSelection>;
