/*
 * Sends raw rows in the service's field names through the models and checks the finished records.
 * The feed tests follow a row from Feed.fromApiData into FeedItem, then out to JSON and back
 * through Feed.fromJS. The last test checks how Pack turns solved counts into a percentage.
 */
import { Feed } from './feed';
import { isrlUtils } from './isrl';
import { Pack } from './pack';

const CASE = 'CAEQAxiAASoEMGExYg==';
/**
 * A single row goes in as a whole page, so the feed's move from rows to items is exercised along
 * with the item itself.
 */
const itemOf = (row: object) => Feed.fromApiData({ rows: [row] }).items?.[0];

it('reads a row of a feed', () => {
  const item = itemOf({
    data: 7,
    label: 'Chest pain',
    body_labels: [{ text: 'Man,' }, '54'],
    instruction_message: { instruction_type: 'SHOW_CASE_DEFAULT_PAGE', data: { item_isrl_string: CASE } },
    group_name: 'General Hospital',
    num_solvers: 3,
    extras: {
      creator_id: 4,
      creator_name: 'Bo Li',
      interaction_started_at: '2024-05-06T10:20:00+00:00',
      images: ['/media/img/chest_original.jpg'],
    },
    members: [{ object_id: 5, class_id: 47, name: 'Ward 4', image_url: '/w4.jpg' }, null],
  });

  expect(item).toMatchObject({
    id: 7,
    titleText: 'Chest pain',
    bodyText: 'Man, 54',
    numSolves: 3,
    insightStatus: 'IP',
    isUnread: true,
    media: [{ thumbUrl: '/media/img/chest_thumbnail.jpg' }],
    members: [{ modelName: 'Group', fullName: 'Ward 4', photoOriginal: '/w4.jpg' }],
    creator: { id: 4, fullName: 'Bo Li', currentAffiliation: { association: { name: 'General Hospital' } } },
  });
  // One ISRL in the instruction message serves twice: as the target of the message and, since the
  // row names none itself, as that of the item.
  expect(isrlUtils.toString(item?.itemIsrl)).toBe(CASE);
  expect(isrlUtils.toString(item?.instMsg?.itemIsrl)).toBe(CASE);
});

it('reads an inbox item, and believes the item before the user’s part in it', () => {
  const item = itemOf({
    inbox_item: { id: 8, is_unread: false, latest_message: 'Thanks', num_solves: 0 },
    inbox_item_interaction: { total_unread: 2, insight_status: 'F' },
    num_solvers: 3,
  });
  expect(item).toMatchObject({
    id: 8,
    isUnread: false,
    bodyText: 'Thanks',
    numSolves: 0,
    insightStatus: 'F',
  });
});

it('comes back from storage as it was', () => {
  const feed = Feed.fromApiData({
    rows: [{ data: 7, label: 'Chest pain', unread_count: 0 }],
    unread_count: 0,
  });
  // The round trip through JSON text leaves only plain data, so dates and nested records have to
  // be rebuilt.
  const restored = Feed.fromJS(JSON.parse(JSON.stringify(Feed.toJS(feed, false))), true);
  expect(restored.items?.[0]?.clientGeneratedUuid).toBe(feed.items?.[0]?.clientGeneratedUuid);
  expect(restored.items?.[0]).toMatchObject({ id: 7, titleText: 'Chest pain', unreadCount: 0 });
  // A count of 0 is dropped on the feed but kept on the item.
  expect(restored.numUnread).toBeUndefined();
});

// Small progress never shows as 0 and unfinished work never as 100: 1 of 300 is 0.33 percent yet
// gives 1, and 299 of 300 is 99.67 yet gives 99. Between them 12.5 rounds to 13, and an empty pack
// gives 0.
test.each([
  [0, 300, 0],
  [1, 300, 1],
  [1, 8, 13],
  [299, 300, 99],
  [300, 300, 100],
  [1, 0, 0],
])('with %i of %i cases done, a pack stands at %i percent', (agent_num_solved, num_items, percent) => {
  const pack = Pack.fromApiData({ agent_num_solved, num_items, creator: { name: 'Bo Li', role: 'Nurse' } });
  expect(Pack.getAgentPackProgress({ pack })).toBe(percent);
  expect(pack.creator?.fullName).toBe('Bo Li');
});
