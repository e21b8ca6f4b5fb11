import type { Feed } from '@/models/feed';
import type { AppState } from '@/runtime/store/state';

/** The inbox without any filter. Feeds are named after where they come from, and what is left out. */
export const MAIN_INBOX_FEED_NAME = ':func:getInboxFeed(ff={})';

interface FeedState {
  feeds?: Record<string, { feed?: Feed | null } | undefined>;
}

declare module '@/runtime/store/state' {
  interface AppState {
    FEED?: FeedState;
  }
}

interface Named {
  feedName: string;
}

export const numUnread = (state: AppState, { feedName }: Named): number =>
  state.FEED?.feeds?.[feedName]?.feed?.numUnread ?? 0;

export const hasUnread = (state: AppState, named: Named): boolean => numUnread(state, named) > 0;
