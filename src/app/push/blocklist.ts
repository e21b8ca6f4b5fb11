import { type ISRL, isrlUtils } from '@/models/isrl';
import type { NotificationProviderHandle } from '@/runtime/push/handle';

/** By value, not by text: two screens that show the same case take back only what they added themselves. */
const blocked = new Set<ISRL>();

export const blocklist: NotificationProviderHandle = {
  addToBlocklist: ({ itemIsrl }) => blocked.add(itemIsrl),
  removeFromBlocklist: ({ itemIsrl }) => blocked.delete(itemIsrl),
  clearBlocklist: () => blocked.clear(),
};

export const isBlocked = (itemIsrl?: ISRL | null) =>
  Boolean(itemIsrl) && isrlUtils.contains([...blocked], itemIsrl);
