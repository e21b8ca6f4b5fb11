/*
 * Sets a white star in a `GradientCircle` of fixed size.
 */
import { StyleSheet } from 'react-native';
import { Icon, IconType } from '@/ui/icons/Icon';
import { useTheme } from '@/ui/theme/useTheme';
import { GradientCircle } from './GradientCircle';

export const GRADIENT_CIRCLE_SIZE = 32;

/** The badge of the pilot programme. */
export const GradientIcon = () => (
  <GradientCircle size={GRADIENT_CIRCLE_SIZE} style={styles.start}>
    <Icon type={IconType.Star} color={useTheme().colors.white} />
  </GradientCircle>
);

/**
 * Keeps the badge at the start of the parent's cross axis, even where the parent centres its
 * children.
 */
const styles = StyleSheet.create({ start: { alignSelf: 'flex-start' } });
