/*
 * Draws one tab of the bar as a pressable icon, with a dot when something is unread. The tab's
 * spec supplies icon, label and test id, while the caller decides through the props what is in
 * view and what a press does. The button holds no state of its own, so it changes only with its
 * props and the theme.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { Icon } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import type { TabSpec } from './tabs';

/**
 * Also the edge of the frame that holds the dot, so the dot stays put when the icon is drawn
 * larger.
 */
const ICON_EDGE = 22;
const BUTTON_EDGE = 44;
/** Together with the button's own margins 24 points beside the icon. */
const HIT_SLOP = { left: 13, right: 13 };

interface Props {
  tab: TabSpec;
  isInView: boolean;
  hasDot: boolean;
  onPress(): void;
  onLongPress(): void;
}

export const TabButton = ({ tab, isInView, hasDot, onPress, onLongPress }: Props) => {
  const { blue, primaryBackground } = useTheme().colors;
  // Outside the view, or with no sizeInView, this falls back to 22. With a sizeInView of 26 the
  // icon in view stands out of its 22 point frame by 2 points on each side.
  const size = (isInView && tab.sizeInView) || ICON_EDGE;
  return (
    <CvnPressableOpacity
      role="tab"
      aria-selected={isInView}
      aria-label={hasDot ? `${t(tab.label)}, ${t('unread').toLowerCase()}` : t(tab.label)}
      testID={tab.testID}
      hitSlop={HIT_SLOP}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.button}
    >
      <View style={styles.frame}>
        <Icon type={isInView ? tab.iconInView : tab.icon} iconSize={size} />
        {hasDot && <View style={[styles.dot, { backgroundColor: blue, outlineColor: primaryBackground }]} />}
      </View>
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  button: {
    // In the narrowest windows all of them have to fit.
    flexShrink: 1,
    width: BUTTON_EDGE,
    height: BUTTON_EDGE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  frame: { width: ICON_EDGE, height: ICON_EDGE, alignItems: 'center', justifyContent: 'center' },
  dot: {
    position: 'absolute',
    top: -2.5,
    right: -2.5,
    width: 10,
    height: 10,
    borderRadius: 5,
    outlineWidth: 2,
    outlineStyle: 'solid',
  },
});
