/*
 * Draws the bubble itself: a box with title, body or content of the caller's own, perhaps a close
 * icon, and an arrow made of a small turned square. The arrow's offset comes in as a prop, is held
 * in synced state and can be moved through the handle, which also gives out the arrow's side and
 * size for whoever places the bubble. The view never hides itself: a tap on the content or the
 * icon only calls onClose, and the owner has to act on it.
 */
import { type ReactNode, type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import { Platform, type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { useSyncedStateAndRef } from '@/ui/hooks/state';
import { useLayer } from '@/ui/hooks/useLayer';
import { Icon, IconType } from '@/ui/icons/Icon';
import { noOutline } from '@/ui/motion/webStyles';
import { useIsSettled } from '@/ui/overlay/settled';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ARROW_SIZE, ArrowPosition, type Offset } from './placement';

/**
 * Elevations for the content box on Android; getStyles picks one by theme.
 */
export const ANDROID_SHADOW_LIGHT = 10;
export const ANDROID_SHADOW_DARK = 40;

const MAX_WIDTH = 400;
const NO_OFFSET: Offset = { top: 0, left: 0 };

export interface CvnTooltipViewHandle extends Pick<View, 'measure' | 'measureInWindow' | 'measureLayout'> {
  readonly arrowOffset: Offset;
  /** From corner to corner. */
  readonly arrowSize: number;
  readonly arrowPos: ArrowPosition;
  readonly styles: { contentContainer: ViewStyle };
  setArrowOffset(args: { offset: Offset }): void;
}

export interface CvnTooltipViewProps extends Omit<ViewProps, 'children'> {
  ref?: Ref<CvnTooltipViewHandle>;
  arrowPos?: ArrowPosition;
  /** From the middle of the arrow's side. */
  arrowOffset?: Offset;
  /**
   * The side of the square before it is turned; the handle's arrowSize is the diagonal.
   */
  arrowSize?: number;
  title?: string;
  /** May hold Markdown. */
  body?: string;
  comp?: ReactNode | (() => ReactNode);
  onClose?(): void;
  /**
   * When false, the content box has neither a press handler nor the larger hit area, and only the
   * close icon calls onClose.
   */
  dismissOnContentTap?: boolean;
  showCloseIcon?: boolean;
  /** For what can be operated: the keyboard then goes on inside the bubble, until that closes. */
  takesFocus?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
}

/** The content box comes first, the arrow second. */
const directions: Record<ArrowPosition, ViewStyle['flexDirection']> = {
  top: 'column-reverse',
  bottom: 'column',
  left: 'row-reverse',
  right: 'row',
  none: undefined,
};

/** Moves the arrow's middle onto the edge of the box, so that one half of it looks out. */
const placeArrow = (side: ArrowPosition, { top, left }: Offset, size: number): ViewStyle => {
  // In the layout the arrow stands just outside the box. At size 10, one at the top or left moves
  // by +5 and one at the bottom or right by -5, across the edge; the offset along the edge stays
  // as given. NONE would be treated like the right side, but no arrow is drawn then.
  const inwards = side === ArrowPosition.TOP || side === ArrowPosition.LEFT ? size / 2 : -size / 2;
  const isVertical = side === ArrowPosition.TOP || side === ArrowPosition.BOTTOM;
  return isVertical ? { left, top: top + inwards } : { left: left + inwards, top };
};

export const CvnTooltipView = ({
  ref,
  arrowPos = ArrowPosition.NONE,
  arrowOffset: givenOffset = NO_OFFSET,
  arrowSize = ARROW_SIZE,
  title,
  body,
  comp,
  onClose,
  dismissOnContentTap = true,
  showCloseIcon = false,
  takesFocus = false,
  style,
  contentContainerStyle,
  backgroundColor: givenColor,
  ...rest
}: CvnTooltipViewProps) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const container = useRef<View>(null);
  // useIsSettled has to stand before the && so that it runs on every render; behind takesFocus it
  // would be skipped whenever that is false, which breaks the order of hooks.
  useLayer({ container, isActive: useIsSettled() && takesFocus });
  // Keeps a gap on both sides in a narrow window and stops at 400 in a wide one. With a spacing of
  // 16, say, a window of 360 gives 328 and one of 1000 gives 400.
  const maxWidth = Math.min(MAX_WIDTH, useWindowWidth() - 2 * spacingScale.standard);
  const backgroundColor = givenColor ?? colors.primaryBackground;
  // A function runs again when its identity changes, not on other renders, so one that reads
  // changing values has to be a new function for them to show.
  const content = useMemo(() => (typeof comp === 'function' ? comp() : comp), [comp]);

  const { top, left } = givenOffset;
  // A caller may build an equal offset anew on each render. Keyed by its two numbers, it stays the
  // same object, and the synced state below sees a change only when a number differs.
  const sameOffset = useMemo(() => ({ top, left }), [top, left]);
  const [arrowOffset, setArrowOffset, arrowOffsetRef] = useSyncedStateAndRef(sameOffset);

  // Turned by 45 degrees, the square reaches from corner to corner over its side times the root of
  // two: a side of 10 gives about 14.1.
  useImperativeHandle(
    ref,
    () => ({
      measure: (callback) => container.current?.measure(callback),
      measureInWindow: (callback) => container.current?.measureInWindow(callback),
      measureLayout: (...args) => container.current?.measureLayout(...args),
      // A getter, because the offset is not among the dependencies: a plain field would keep the
      // value from when the handle was made, even after setArrowOffset.
      get arrowOffset() {
        return arrowOffsetRef.current;
      },
      arrowSize: arrowSize * Math.SQRT2,
      arrowPos,
      styles,
      setArrowOffset: ({ offset }) => setArrowOffset(offset),
    }),
    [arrowOffsetRef, setArrowOffset, arrowSize, arrowPos, styles],
  );

  // The arrow is a sibling of the content box, not its child, because the box hides its overflow
  // and would cut off the outer half. A tabIndex of -1 lets code focus the container without
  // adding a stop for the Tab key; a tabIndex in rest replaces it.
  return (
    <View
      ref={container}
      tabIndex={takesFocus ? -1 : undefined}
      {...rest}
      style={[{ maxWidth }, noOutline, style]}
    >
      <View style={[styles.shadow, { flexDirection: directions[arrowPos] }]}>
        <CvnPressableWithoutFeedback
          {...AROUND_CONTROLS}
          hitSlop={dismissOnContentTap ? LARGE_HIT_SLOP : undefined}
          onPress={dismissOnContentTap ? () => onClose?.() : undefined}
          style={[styles.contentContainer, { backgroundColor }, contentContainerStyle]}
        >
          <View role={comp ? undefined : 'status'} style={showCloseIcon && styles.besideIcon}>
            {title ? (
              <Text type={TextClass.p3} isBold>
                {title}
              </Text>
            ) : null}
            {body ? (
              <Text type={TextClass.p4} enableMarkdownParsing style={title ? styles.body : undefined}>
                {body}
              </Text>
            ) : null}
            {content}
          </View>
          {showCloseIcon && (
            <View style={styles.close}>
              <Icon
                type={IconType.CLOSE}
                color={colors.blue}
                touchableSize={CLOSE_ICON_SIZE}
                iconSize={CLOSE_ICON_SIZE}
                onPress={() => onClose?.()}
                testID={TestId.TOOLTIP_CLOSE}
              />
            </View>
          )}
        </CvnPressableWithoutFeedback>
        {arrowPos !== ArrowPosition.NONE && (
          <View
            style={[
              styles.arrow,
              { width: arrowSize, height: arrowSize, backgroundColor },
              placeArrow(arrowPos, arrowOffset, arrowSize),
            ]}
          />
        )}
      </View>
    </View>
  );
};

/**
 * Stands below the component that uses it, which works because it is read only on render, after
 * the whole module has run.
 */
const CLOSE_ICON_SIZE = 12;

/** The common shadow, but around box and arrow alike; other platforms draw it so by themselves. */
const shadowOf = (isDark: boolean): ViewStyle =>
  Platform.select<ViewStyle>({
    web: { filter: `drop-shadow(0px 0px ${isDark ? '40px rgba(0, 0, 0, 0.5)' : '10px rgba(0, 0, 0, 0.2)'})` },
    default: isDark ? commonStyles.floatingViewShadowDarkMode : commonStyles.floatingViewShadow,
  });

/**
 * Kept outside the component so that useStyles finds the same factory each time; colours and arrow
 * measures depend on props and are therefore added inline. The close icon reaches 16 + 12 = 28 in
 * from the box's right edge, and besideIcon's 32 keeps the text clear of it.
 */
const getStyles = (_: Theme, isDark: boolean) => ({
  shadow: {
    ...shadowOf(isDark),
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
  },
  contentContainer: {
    width: '100%' as const,
    padding: spacingScale[4],
    borderRadius: BORDER_RADIUS_DEFAULT,
    overflow: 'hidden' as const,
    ...(Platform.OS === 'android' && { elevation: isDark ? ANDROID_SHADOW_DARK : ANDROID_SHADOW_LIGHT }),
  },
  besideIcon: { paddingRight: 32 },
  body: { marginTop: spacingScale[1] },
  close: { position: 'absolute' as const, top: 18, right: 16 },
  arrow: { transform: [{ rotate: '45deg' }] },
});
