/*
 * Lists the notification preferences and the switches that stand for them in the dialog. The two
 * lists are tied by number alone: the ids of a switch name entries of PREFERENCE_ITEMS, so both
 * have to be changed together.
 */
import type { PreferenceItem } from '../areas/preferences';

/**
 * The first two arguments are both numbers, so the compiler does not notice when they are swapped.
 */
const item = (
  id: number,
  object_id: number,
  preference_type: PreferenceItem['preference_type'],
  name: string,
  description: string,
): PreferenceItem => ({ id, object_id, preference_type, name, description });

/**
 * Switches refer to the first number, not to the second. The Velmora Report item has id 7 and
 * object_id 10, and its switch lists 7.
 */
export const PREFERENCE_ITEMS: PreferenceItem[] = [
  item(1, 0, 'notification', 'All notifications', 'Any push notification of the service.'),
  item(2, 1, 'notification_group', 'Messages', 'Somebody writes in a case that you are a member of.'),
  item(3, 2, 'notification_group', 'Mentions', 'Somebody mentions you.'),
  item(4, 3, 'notification_group', 'Invitations', 'You are invited to a case or a group.'),
  item(5, 4, 'notification_group', 'New answers', 'A case of yours has a new answer.'),
  item(6, 5, 'notification_group', 'Impact', 'You have earned or received Impact.'),
  item(7, 10, 'notification_group', 'Velmora Report', 'A new Velmora Report case is out.'),
  item(8, 11, 'notification_group', 'Weekly goal', 'A reminder while your weekly goal is open.'),
];

/** The switches of the notifications dialog; one may cover several items. */
export const SWITCHES = [
  { name: 'All notifications', subtext: 'Without it, none of those below comes', ids: [1] },
  { name: 'Messages and mentions', subtext: 'What people write to you', ids: [2, 3] },
  { name: 'Invitations', subtext: 'Cases and groups that ask for you', ids: [4] },
  { name: 'Answers to your cases', subtext: 'As soon as they arrive', ids: [5] },
  { name: 'Impact', subtext: 'What you earn and receive', ids: [6] },
  { name: 'Velmora Report', subtext: 'New cases of the report', ids: [7] },
  { name: 'Weekly goal', subtext: 'A reminder while it is open', ids: [8] },
];
