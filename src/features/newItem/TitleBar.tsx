import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { copyAndTell } from '@/features/sharing/offer';
import { shareItem } from '@/features/sharing/shareItem';
import { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { MoreMenu } from '@/ui/tooltip/MoreMenu';

interface Props {
  itemIsrl?: ISRL;
  title?: string;
  /** Leads back to the field, as long as the item's title is not known. */
  onPress(): void;
  onViewFullItemPress(): void;
}

/** Names the existing item that the message goes to. */
export const TitleBar = ({ itemIsrl, title, onPress, onViewFullItemPress }: Props) => {
  const { INTERNAL_SHARE } = useFeatureFlags();
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const { getItemShareUrl } = useGetItemShareUrl({ itemIsrl, itemHash });
  const itemTitle = title || t('untitled');

  const copyLink = () =>
    getItemShareUrl({ successCallback: ({ url }) => copyAndTell(url, t('case_link_copied_to_clipboard')) });
  const share = () =>
    getItemShareUrl({
      successCallback: ({ url }) =>
        shareItem({
          ...{ itemHash, itemIsrl, itemTitle },
          itemUrl: url,
          source: 'ItemSearchCreate',
          useHumanReadableUrl: !INTERNAL_SHARE,
          useInternalShare: INTERNAL_SHARE,
        }),
    });

  const text = (
    <Text type={TextClass.p3} isBold numberOfLines={1} style={Boolean(title) && styles.grows}>
      {itemTitle}
    </Text>
  );
  return (
    <>
      {title ? (
        text
      ) : (
        <CvnPressableOpacity onPress={onPress} style={styles.grows}>
          {text}
        </CvnPressableOpacity>
      )}
      <MoreMenu
        rows={[
          ['view_full_item', IconType.INFO, onViewFullItemPress],
          ['get_item_link', IconType.LINK, copyLink],
          ['share', IconType.SHARE, share],
        ]}
      />
    </>
  );
};

const styles = StyleSheet.create({ grows: { flex: 1 } });
