/*
 * Labels analytics events with this screen as their source, unless the given properties override
 * it.
 */
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';

export const SOURCE = { source: 'new_item_screen' };

export const trackClick = (analyticsObject: string, properties?: object) =>
  track(analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, { ...SOURCE, ...properties });
