/*
 * Draws the grip of a row and turns three kinds of input into moves: touches grab and let go,
 * while arrow keys and screen reader actions go through one step function.
 */
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { fill, t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { ownTouches } from '@/ui/motion/webStyles';

interface Props {
  /** What is moved, for screen readers. */
  name: string;
  /**
   * Counted from 1, as the slider's least value is 1 and its greatest is count.
   */
  position: number;
  count: number;
  onGrab(event: GestureResponderEvent): void;
  /**
   * Also called when another responder takes the touch over, so a drag that is interrupted still
   * ends.
   */
  onLetGo(): void;
  /** By keyboard or screen reader. */
  onStep(step: number): void;
}

/**
 * Holds key names and accessibility action names together, which is why one lookup serves both. Up
 * and decrement lead towards the start of the list.
 */
const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1, decrement: -1, increment: 1 };

export const DragHandle = ({ name, position, count, onGrab, onLetGo, onStep }: Props) => {
  // Tells whether the key was used. Others, such as Tab, give false and keep what the browser does
  // with them.
  const step = (key: string) => {
    const by = steps[key];
    if (by) onStep(by);
    return Boolean(by);
  };
  // Known to browsers only.
  const byKeyboard = { onKeyDown: (event: KeyboardEvent) => step(event.key) && event.preventDefault() };

  return (
    <View
      {...byKeyboard}
      accessible
      role="slider"
      aria-label={fill(t('list_row_position'), { '%s': name })}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={position}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName)}
      tabIndex={0}
      onStartShouldSetResponder={() => true}
      onResponderGrant={onGrab}
      onResponderRelease={onLetGo}
      onResponderTerminate={onLetGo}
      style={[styles.handle, ownTouches]}
    >
      <Icon type={IconType.MENU_HAMBURGER} iconSize={14} strokeWidth={1} />
    </View>
  );
};

const styles = StyleSheet.create({
  // Larger than it looks.
  handle: { margin: -10, padding: 10, cursor: 'pointer' },
});
