/*
 * Draws an area that fills the room its siblings leave and calls onPress when pressed. With
 * hasButton it also shows a close icon in its lower right corner that calls the same function.
 */
import { useContext } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { CloseIconInCircleBackground } from '@/features/composer/CloseIconInCircleBackground';
import { NavContext } from '@/navigation/NavContext';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';

/** The free room of the screen: a press on it leaves. For keys and screen readers the button does that. */
export const ExitArea = ({ onPress, hasButton }: { onPress(): void; hasButton?: boolean }) => {
  const { top } = useInsets();
  // Falls back to the top inset when there is no context or no height in it; a height of 0 is
  // kept, because ?? replaces only null and undefined.
  const headerHeight = useContext(NavContext)?.headerDetails.height ?? top;
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={onPress}
      style={[styles.area, { minHeight: headerHeight + spacingScale.tiny }]}
    >
      {hasButton && (
        <CloseIconInCircleBackground
          iconProps={{ iconSize: 12 }}
          hitSlop={LARGE_HIT_SLOP}
          onPress={onPress}
        />
      )}
    </Pressable>
  );
};

/**
 * flexGrow takes the free room, while the minHeight set above keeps the area from shrinking away
 * when content is tall.
 */
const styles = StyleSheet.create({
  area: {
    flexGrow: 1,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    padding: spacingScale[3],
    cursor: 'auto',
  },
});
