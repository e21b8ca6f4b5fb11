/*
 * Draws a box and its texts inside one Tickable, so that they share a single press target. It
 * keeps no state: a press only calls onPress, and the box changes once the caller passes a new
 * isOn.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  isOn: boolean;
  /**
   * Goes to Tickable alone; the icon depends on isOn only.
   */
  role?: 'checkbox' | 'radio';
  title?: ReactNode;
  titleType?: TextClass;
  /** Explains the title. */
  subtext?: string;
  onPress(): void;
  /**
   * Applied after the row's own style, so it can override the gap or padding.
   */
  style?: StyleProp<ViewStyle>;
}

/** A box to tick with its text; a press anywhere on them ticks it. */
export const TickRow = ({ isOn, role, title, titleType = TextClass.p3, subtext, onPress, style }: Props) => {
  const { blue, gray2, primaryIcon } = useTheme().colors;
  return (
    <Tickable isOn={isOn} role={role} onPress={onPress} style={[styles.row, style]}>
      <Icon
        type={isOn ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
        color={isOn ? blue : primaryIcon}
        iconSize={ICON_SIZE.MEDIUM}
      />
      <View style={styles.texts}>
        <Text type={titleType}>{title}</Text>
        {subtext ? (
          <Text type={TextClass.p5} style={{ color: gray2 }}>
            {subtext}
          </Text>
        ) : null}
      </View>
    </Tickable>
  );
};

/**
 * The flex on texts gives them the width left beside the icon, so a long title wraps within the
 * row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], paddingVertical: spacingScale[2] },
  texts: { flex: 1 },
});
