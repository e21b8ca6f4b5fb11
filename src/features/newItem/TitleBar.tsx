/*
 * Shows an item's title with a menu for viewing, linking and sharing it. While the title is
 * missing, a pressable placeholder takes its place, and the same placeholder is used as the name
 * when sharing.
 */
import { StyleSheet } from 'react-native';
import { t } from '@/base/strings';
import { useItemSharing } from '@/features/sharing/useItemSharing';
import type { ISRL } from '@/models/isrl';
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
  const { copyLink, share } = useItemSharing(itemIsrl, 'ItemSearchCreate');
  // An empty title falls back as well, not just an undefined one.
  const itemTitle = title || t('untitled');

  // With a title the text itself fills the row; without one the pressable around it does, which
  // makes the whole width tappable.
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
          ['share', IconType.SHARE, () => share(itemTitle)],
        ]}
      />
    </>
  );
};

const styles = StyleSheet.create({ grows: { flex: 1 } });
