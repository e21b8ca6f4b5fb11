import type { Service } from './service';

/**
 * What one area tells the others, so that it need not know who cares. The area in which it happens declares it:
 * `declare module '../happenings' { interface Happenings { messagePosted: { item: ChatItem } } }`,
 * and tells it with `service.tell`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the areas fill it
export interface Happenings {}

export type Listeners = {
  [Name in keyof Happenings]?: (service: Service, facts: Happenings[Name]) => void;
};
