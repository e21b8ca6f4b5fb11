/*
 * Draws the chosen specialties as solid pills with a button to remove them, followed by the
 * offered ones as dashed pills that are pressed as a whole. It keeps no state: a press hands the
 * specialty to the parent, whose new lists move the pill.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import type { Specialty } from '@/models/tag';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  /**
   * Keyed by id alone, so each of these needs an id of its own.
   */
  chosen: readonly Specialty[];
  /**
   * May hold a typed name that has no id yet, and its text then serves as the key.
   */
  offered: readonly Specialty[];
  disabled: boolean;
  /**
   * Gets the whole specialty, since one without an id can be told only by its text.
   */
  onChoose(specialty: Specialty): void;
  onDrop(specialty: Specialty): void;
}

/**
 * memo skips a render only while the lists and both callbacks are the same objects as before.
 */
export const SpecialtyPills = memo(({ chosen, offered, disabled, onChoose, onDrop }: Props) => {
  const { primaryText, placeholder } = useTheme().colors;
  return (
    <View style={styles.pills}>
      {chosen.map((specialty) => (
        <View key={specialty.id} style={[styles.pill, { borderColor: primaryText }]}>
          <Text type={TextClass.p4}>{specialty.text}</Text>
          <CvnPressableOpacity
            aria-label={`Remove ${specialty.text}`}
            disabled={disabled}
            hitSlop={LARGE_HIT_SLOP}
            onPress={() => onDrop(specialty)}
          >
            <Icon type={IconType.CLOSE} iconSize={8} color={primaryText} />
          </CvnPressableOpacity>
        </View>
      ))}
      {offered.map((specialty) => (
        <CvnPressableOpacity
          key={specialty.id ?? specialty.text}
          disabled={disabled}
          onPress={() => onChoose(specialty)}
          style={[styles.pill, styles.offered, { borderColor: placeholder }]}
        >
          <Text type={TextClass.p4} style={{ color: placeholder }}>
            {specialty.text}
          </Text>
          <Icon type={IconType.PLUS} iconSize={10} color={placeholder} />
        </CvnPressableOpacity>
      ))}
    </View>
  );
});

/**
 * Built once when the module loads, so the border colours, which depend on the theme, are added
 * during render.
 */
const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacingScale[2] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[2],
    paddingVertical: spacingScale[1],
    paddingHorizontal: spacingScale[3],
    borderWidth: 0.5,
    borderRadius: BORDER_RADIUS_MAX,
  },
  offered: { borderStyle: 'dashed' },
});
