import { StyleSheet } from 'react-native';
import { ICON_SIZE, Icon, type IconType, TOUCHABLE_SIZE } from '@/ui/icons/Icon';
import { isTouched } from '@/ui/keyboard/isTouched';
import { CvnPressableHighlight, type CvnPressableHighlightProps } from '@/ui/press/CvnPressableHighlight';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';

interface Props extends CvnPressableHighlightProps {
  icon: IconType;
  iconSize?: number;
}

/** A mouse needs none, and selects the text below. Above there is room only where a conversation begins. */
const REACH = isTouched() ? { top: 8, bottom: 14 } : undefined;

/** One of the small buttons at the end of an item's header. */
export const RowButton = ({ icon, iconSize = ICON_SIZE.SMALL, ...rest }: Props) => {
  const { placeholder } = useTheme().colors;
  return (
    <CvnPressableHighlight hitSlop={REACH} {...rest} style={styles.button}>
      <Icon type={icon} iconSize={iconSize} strokeWidth={1.5} color={placeholder} />
    </CvnPressableHighlight>
  );
};

const SIZE = TOUCHABLE_SIZE.SMALL;

const styles = StyleSheet.create({
  button: { ...commonStyles.containerNoFlex, width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
});
