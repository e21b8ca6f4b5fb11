import { uniqueKeepLast } from '@/base/arrays';
import { comparable } from '@/base/comparable';
import { TAG_UUID_CME, TAG_UUID_CUSTOM, TAG_UUID_MEDICINE } from '@/base/constants';
import { stripDashes } from '@/base/text';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { ItemSetting } from '@/models/itemSetting';
import { Tag } from '@/models/tag';

// Some services write tag ids with dashes, some without.
export const TAG_UUID_MEDICINE_WITHOUT_DASHES = stripDashes(TAG_UUID_MEDICINE);
export const TAG_UUID_CME_WITHOUT_DASHES = stripDashes(TAG_UUID_CME);

const tagOfType = (itemType: string): Tag => {
  const isInsightCase = ItemSetting.isInsightCase({ itemType });
  return Tag.fromJS({
    id: TAG_UUID_CUSTOM,
    name: ItemSetting.getItemTypeTagName({ itemType }),
    icon: isInsightCase ? 'STARS_FILLED' : undefined,
    spotlight: isInsightCase,
  });
};

interface TagsOfCase {
  tags?: readonly (Tag | null | undefined)[] | null;
  itemType?: string | null;
  featureFlags: Pick<FeatureFlags, 'APP_CONSUMER' | 'CME'>;
}

/** The tags to show for a case, led by one that tells what kind of case it is. */
export const cleanTags = ({ tags, itemType, featureFlags }: TagsOfCase): Tag[] => {
  const all = [itemType ? tagOfType(itemType) : null, ...(tags ?? [])].flatMap((tag) => tag ?? []);
  const isHidden = ({ id }: Tag) => {
    const plain = stripDashes(id ?? '');
    return (
      (plain === TAG_UUID_MEDICINE_WITHOUT_DASHES && !featureFlags.APP_CONSUMER) ||
      (plain === TAG_UUID_CME_WITHOUT_DASHES && !featureFlags.CME)
    );
  };
  return uniqueKeepLast(all, ({ name }) => comparable(name)).filter((tag) => !isHidden(tag));
};
