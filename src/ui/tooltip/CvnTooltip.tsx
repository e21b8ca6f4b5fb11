/*
 * Ties an anchor to a bubble. The children are drawn inside the anchor, whose ref goes to
 * useBubble together with the bubble's content and its placement options; the functions that come
 * back show and hide the bubble and tell whether it is visible. A press on the anchor and the
 * parent's handle use the same functions, so both work on one bubble.
 */
import { HeaderHeightContext } from '@react-navigation/elements';
import {
  type ComponentType,
  type ReactNode,
  type Ref,
  type RefObject,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useWindowSize } from '@/ui/hooks/sizes';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import type { CvnTooltipViewHandle, CvnTooltipViewProps } from './CvnTooltipView';
import { TooltipAlignment, TooltipPosition } from './placement';
import { type BubbleOptions, useBubble } from './useBubble';

export interface CvnTooltipHandle {
  /**
   * Gives undefined, for instance, while an earlier show is still under way.
   */
  show(): true | undefined;
  hide(): void;
  isVisible(): boolean;
  measure: View['measure'];
  tooltipViewRef: RefObject<CvnTooltipViewHandle | null>;
}

/**
 * Window size, keyboard height and header height are left out because the component reads them
 * itself on each render.
 */
export interface CvnTooltipProps
  extends Partial<Omit<BubbleOptions, 'windowSize' | 'keyboardHeight' | 'headerHeight'>>,
    Pick<
      CvnTooltipViewProps,
      | 'title'
      | 'body'
      | 'comp'
      | 'showCloseIcon'
      | 'dismissOnContentTap'
      | 'arrowSize'
      | 'testID'
      | 'takesFocus'
    > {
  ref?: Ref<CvnTooltipHandle>;
  PressableComp?: ComponentType<CvnPressableProps>;
  onPress?(): void;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  tooltipViewStyle?: StyleProp<ViewStyle>;
  tooltipViewContentContainerStyle?: StyleProp<ViewStyle>;
  tooltipViewBackgroundColor?: string;
  /** Leaves the showing to the handle. */
  disableDefaultPressable?: boolean;
  pressableCompProps?: CvnPressableProps;
}

// Android measures only views whose layout somebody listens to.
const ignore = () => {};

/** Shows a bubble beside its children when they are pressed. */
export const CvnTooltip = ({
  ref,
  PressableComp = CvnPressableOpacity,
  position = TooltipPosition.TOP | TooltipPosition.BOTTOM,
  alignment = TooltipAlignment.CENTER,
  onPress,
  onShow,
  onHide,
  onLayout,
  useOverlay = true,
  overlayColor,
  showArrow = true,
  tooltipViewExtraOffset,
  arrowExtraOffset,
  children,
  style,
  tooltipViewStyle,
  tooltipViewContentContainerStyle,
  tooltipViewBackgroundColor,
  disableDefaultPressable,
  pressableCompProps,
  ...viewProps
}: CvnTooltipProps) => {
  const anchorRef = useRef<View>(null);
  // Props not picked out above, such as title and body, reach the bubble as viewProps. A
  // takesFocus from the caller wins, even false; without one, a tooltip with the default press
  // takes the focus if it has a comp or a close icon, but not for a mere body.
  const { show, hide, isVisible, leave, tooltipViewRef } = useBubble(
    anchorRef,
    {
      ...viewProps,
      // One that comes unasked, or beside a field, leaves the focus where it is.
      takesFocus:
        viewProps.takesFocus ??
        (!disableDefaultPressable && Boolean(viewProps.comp || viewProps.showCloseIcon)),
      style: tooltipViewStyle,
      contentContainerStyle: tooltipViewContentContainerStyle,
      backgroundColor: tooltipViewBackgroundColor,
    },
    {
      position,
      alignment,
      showArrow,
      useOverlay,
      overlayColor,
      tooltipViewExtraOffset,
      arrowExtraOffset,
      onShow,
      onHide,
      onLayout,
      windowSize: useWindowSize(),
      keyboardHeight: useKeyboardHeight(),
      headerHeight: useContext(HeaderHeightContext) ?? 0,
    },
  );

  useImperativeHandle(
    ref,
    () => ({
      show,
      hide,
      isVisible,
      // Reads the ref at the time of the call; while no anchor is mounted, nothing is measured and
      // the callback isn't called.
      measure: (callback) => anchorRef.current?.measure(callback),
      tooltipViewRef,
    }),
    [show, hide, isVisible, tooltipViewRef],
  );
  // leave is the cleanup, not the effect: it runs on unmount, but also whenever its identity
  // changes, so it has to stay the same function while the tooltip lives.
  useEffect(() => leave, [leave]);

  // Around a text field there must be no control, not even a disabled one.
  if (disableDefaultPressable) {
    return (
      <View ref={anchorRef} onLayout={ignore} style={style}>
        {children}
      </View>
    );
  }
  // The order of the props matters: pressableCompProps can replace the onLayout before it, but not
  // the ref, press handler or style after it, which the bubble and the toggle depend on.
  return (
    <PressableComp
      onLayout={ignore}
      {...pressableCompProps}
      disabled={disableDefaultPressable ?? pressableCompProps?.disabled}
      ref={anchorRef}
      onPress={() => {
        onPress?.();
        // Asked at the time of the press and after the caller's onPress, so the choice doesn't
        // rest on what the last render knew.
        if (isVisible()) hide();
        else show();
      }}
      style={style}
    >
      {children}
    </PressableComp>
  );
};
