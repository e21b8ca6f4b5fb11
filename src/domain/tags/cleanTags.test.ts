import { TAG_UUID_CME, TAG_UUID_MEDICINE } from '@/base/constants';
import { Tag } from '@/models/tag';
import { cleanTags } from './cleanTags';

const tag = (name: string, id = name) => Tag.fromJS({ id, name });
const medicine = tag('Medicine', TAG_UUID_MEDICINE.replaceAll('-', ''));
const cme = tag('CME credit', TAG_UUID_CME);
const consumer = { APP_CONSUMER: true, CME: false };
const professional = { APP_CONSUMER: false, CME: false };

const idsOf = (tags: Tag[]) => tags.map(({ id, name }) => (id?.length === 36 ? name : id));

test.each([
  ['nothing', undefined, undefined, professional, []],
  ['the kind of case alone', 'CC', undefined, professional, ['Ask']],
  [
    'a repeated name once, where it stood first, as it came last',
    'TC',
    [tag('Lung', '1'), tag('lung', '2')],
    professional,
    ['Training case', '2'],
  ],
  [
    'a given tag in place of one for the kind of case',
    'CC',
    [tag('ask'), tag('Cardiology', '1'), tag('cardiology', '2'), medicine],
    professional,
    ['ask', '2'],
  ],
  ['medicine to consumers, CME to nobody', undefined, [medicine, cme], consumer, [medicine.id]],
])('shows %s', (_what, itemType, tags, featureFlags, expected) => {
  expect(idsOf(cleanTags({ tags, itemType, featureFlags }))).toEqual(expected);
});

test('only the kind of an insight case is highlighted', () => {
  const kind = (itemType: string) => cleanTags({ itemType, featureFlags: professional })[0];
  expect(kind('PC')).toMatchObject({ name: 'Patient case', icon: 'STARS_FILLED', spotlight: true });
  expect(kind('MR')).toMatchObject({ name: 'Training case', icon: undefined, spotlight: false });
});
