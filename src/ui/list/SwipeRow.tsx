import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useHasAppeared } from '@/ui/hooks/useHasAppeared';
import { Icon, type IconType } from '@/ui/icons/Icon';
import { noOutline, sidewaysTouches } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { type RowChoice, RowMenuButton } from './RowMenuButton';
import { type SwipeSide, useSwipe } from './useSwipe';

const ACTION_WIDTH = 84;
const NONE: never[] = [];

export interface SwipeAction extends RowChoice {
  icon: IconType;
  color: string;
  pressedColor?: string;
  testID?: string;
}

export interface SwipeRowHandle {
  /** Back to its resting place. */
  cancel(): void;
  /** Slides it all the way, without reporting a full swipe. */
  complete(side: SwipeSide): void;
}

interface Props {
  ref?: Ref<SwipeRowHandle>;
  /** Names the row in its menu's button. */
  label?: string;
  leading?: readonly SwipeAction[];
  trailing?: readonly SwipeAction[];
  /** Only in the menu: what fingers reach otherwise, such as by a long press. */
  menuExtras?: readonly RowChoice[];
  disabled?: boolean;
  /** For low rows that have buttons of their own for mouse and keyboard: no menu, and icons without words. */
  isPlain?: boolean;
  onSwipeStart?(): void;
  /** The row has slid out, and stays there until it is removed or cancelled. It wears the side's last colour. */
  onFullSwipe?(side: SwipeSide): void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const Action = ({
  label,
  icon,
  color,
  pressedColor,
  testID,
  onPress,
  isPlain,
}: SwipeAction & Pick<Props, 'isPlain'>) => {
  const { white } = useTheme().colors;
  return (
    <CvnPressableHighlight
      testID={testID}
      aria-label={label}
      underlayColor={pressedColor ?? color}
      onPress={onPress}
      style={[styles.action, { backgroundColor: color }]}
    >
      <Icon type={icon} color={white} {...(isPlain && { iconSize: 13, strokeWidth: 2 })} />
      {!isPlain && (
        <Text type={TextClass.p4} isBold numberOfLines={1} style={{ color: white }}>
          {label}
        </Text>
      )}
    </CvnPressableHighlight>
  );
};

/** A row with actions behind its ends. They are drawn only while they can be seen. */
export const SwipeRow = (props: Props) => {
  const { ref, label = '', leading = NONE, trailing = NONE, menuExtras = NONE, disabled, children } = props;
  const { swipe, side, isFull } = useSwipe({
    reach: { leading: leading.length * ACTION_WIDTH, trailing: trailing.length * ACTION_WIDTH },
    isEnabled: !disabled,
    onStart: props.onSwipeStart,
    onFull: props.onFullSwipe,
  });
  const hasAppeared = useHasAppeared();
  const [isPointedAt, setIsPointedAt] = useState(false);
  useImperativeHandle(ref, () => ({ cancel: swipe.cancel, complete: (to) => swipe.complete(to) }), [swipe]);
  const uncovered = side ? { leading, trailing }[side] : NONE;
  const choices = [...leading, ...trailing, ...menuExtras];

  return (
    <View
      onLayout={({ nativeEvent }) => swipe.setWidth(nativeEvent.layout.width)}
      onPointerEnter={({ nativeEvent }) => setIsPointedAt(nativeEvent.pointerType === 'mouse')}
      onPointerLeave={() => setIsPointedAt(false)}
      style={[styles.row, props.style]}
    >
      {side && (
        <View
          style={[
            styles.behind,
            side === 'trailing' && styles.atEnd,
            (isFull || uncovered.length === 1) && { backgroundColor: uncovered.at(-1)?.color },
          ]}
        >
          {(isFull ? uncovered.slice(-1) : uncovered).map((action) => (
            <Action key={action.label} {...action} isPlain={props.isPlain} />
          ))}
        </View>
      )}
      <Animated.View
        {...swipe.panHandlers}
        style={[!disabled && sidewaysTouches, { transform: [{ translateX: swipe.offset }] }]}
      >
        {children}
        {/* Also takes the click with which a browser ends a swipe by mouse. */}
        {side && (
          <CvnPressable
            {...AROUND_CONTROLS}
            onPress={swipe.cancel}
            style={[commonStyles.fullAbsolute, noOutline]}
          />
        )}
        {hasAppeared && !disabled && !props.isPlain && choices.length > 0 && (
          <RowMenuButton label={label} choices={choices} isPointedAt={isPointedAt && !side} />
        )}
      </Animated.View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { overflow: 'hidden' },
  behind: { ...commonStyles.fullAbsolute, flexDirection: 'row' },
  atEnd: { justifyContent: 'flex-end' },
  action: { ...commonStyles.containerNoFlex, width: ACTION_WIDTH, gap: spacingScale[1] },
});
