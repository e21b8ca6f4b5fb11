/*
 * Lays out a reward as a symbol beside the amount, with the unit below. It returns a fragment, so
 * the parent's own alignment, such as the centring in the tracker's disc, applies to both rows.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  symbolSize: number;
  unitClass: TextClass;
  /** The amount. */
  children: ReactNode;
}

export const Reward = ({ symbolSize, unitClass, children }: Props) => {
  const { impactGradient, impactGradientStart } = useTheme().colors;
  return (
    <>
      <View style={styles.amount}>
        <Icon type={IconType.CVN_SYMBOL} iconSize={symbolSize} color={impactGradientStart} />
        {children}
      </View>
      <Text type={unitClass} isBold useGradient={impactGradient}>
        {t('impact').toUpperCase()}
      </Text>
    </>
  );
};

/**
 * The fixed height keeps the unit in its place when the amount switches between rolling digits and
 * plain text.
 */
const styles = StyleSheet.create({
  amount: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 30 },
});
