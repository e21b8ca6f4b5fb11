import type { ISRL } from '@/models/isrl';

export interface NotificationProviderHandle {
  /** No toast appears for messages about this case. Gives all such cases. */
  addToBlocklist(item: { itemIsrl: ISRL }): ReadonlySet<ISRL>;
  /** Takes the very value out that was added; tells whether it was there. */
  removeFromBlocklist(item: { itemIsrl: ISRL }): boolean;
  clearBlocklist(): void;
}

/** For screens that show what a message would tell. Empty until the app has started. */
export const CVN_NOTIFICATION_PROVIDER_REF: { current: NotificationProviderHandle | null } = {
  current: null,
};
