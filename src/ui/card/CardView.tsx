/*
 * Joins the parts of a card that slides up over a screen. One hook keeps where the card rests and
 * how it is dragged, another slides it in and out, and a third reports its arrival and departure.
 * This component passes sizes into them and ties them together through the slide's callbacks. They
 * share the mutable `card` record, whose fields the callbacks update in a fixed order before
 * telling the owner. The result is a frame that moves, holding the body that is seen.
 */
import { HeaderHeightContext } from '@react-navigation/elements';
import { useContext, useEffect, useImperativeHandle, useRef } from 'react';
import { Animated, StyleSheet, type View } from 'react-native';
import { Backdrop } from '@/ui/dialog/Backdrop';
import { KeyboardAvoidingView } from '@/ui/dialog/KeyboardAvoidingView';
import { getFullScreenHeight } from '@/ui/dimensions';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { catchLostFocus } from '@/ui/hooks/useFocusNet';
import { useInsets } from '@/ui/hooks/useInsets';
import { useModal } from '@/ui/hooks/useModal';
import { coveredByKeyboard } from '@/ui/keyboard/coveredByKeyboard';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { clipped, noOutline, outOfReach } from '@/ui/motion/webStyles';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { CardBody } from './CardBody';
import { CardDragStrip } from './CardDragStrip';
import { CvnSafeAreaView } from './CvnSafeAreaView';
import type { CardViewProps } from './cardProps';
import { CardPosition, getCardHeights } from './position';
import { useCardPosition } from './useCardPosition';
import { useCardReports } from './useCardReports';
import { useCardSlide } from './useCardSlide';
import { useFling } from './useFling';
import { useFocusEffectCustomAndroidNavBarColor } from './useFocusEffectCustomAndroidNavBarColor';

/** The card that rises from the bottom of a screen and holds its prompt. */
export const CardView = ({
  children,
  ref,
  notch,
  isDraggable = Boolean(notch),
  initialCardPosition = CardPosition.Auto,
  hideOnCardPositionBottom,
  cardMaxHeightMarginTop = 0,
  hideKeyboardOnSwipe = true,
  setPositionToAutoWithKeyboard = false,
  waitForBootsplashIsHidden = true,
  shouldShowOnMount = true,
  isInPlace = false,
  catchesFocus,
  delay = 0,
  bottomGrabHandleBackgroundColor = null,
  backgroundOverlayColor,
  onBackgroundOverlayPress,
  ignoreKeyboardAvoidingView,
  isGalleryPreview,
  style,
  contentContainerStyle,
  wrapperStyleOverride,
  theme: givenTheme,
  isDark: givenIsDark,
  headerHeight: givenHeaderHeight,
  insets: givenInsets,
  onPositionChange,
  onHeightFinishedChanging,
  startAnimatingIn,
  doneAnimatingIn,
  onClose,
  'aria-label': label,
  ...rest
}: CardViewProps) => {
  // Theme, insets and header height can each be given by the caller; otherwise the surrounding
  // ones count.
  const current = useThemeAndThemeOptionIsDark();
  const { colors } = givenTheme ?? current.theme;
  const isDark = givenIsDark ?? current.isDark;
  const currentInsets = useInsets();
  const insets = givenInsets ?? currentInsets;
  // Outside a navigator's header the context holds nothing, and then no height is taken off.
  const enclosingHeaderHeight = useContext(HeaderHeightContext) ?? 0;
  const keyboard = useIsKeyboardShowing();
  useFocusEffectCustomAndroidNavBarColor({ color: bottomGrabHandleBackgroundColor });

  // Drawn anew when the window changes, and with it the height of the screen.
  useWindowHeight();
  // Worked out at each drawing, so that keyboard, insets and window size take effect together. The
  // slide uses the same `screenFull` as its distance.
  const heights = getCardHeights({
    screenFull: getFullScreenHeight() - (givenHeaderHeight ?? enclosingHeaderHeight),
    bottomInset: insets.bottom,
    keyboardHeight: keyboard.keyboardHeight,
    cardMaxHeightMarginTop,
    hideOnCardPositionBottom,
  });

  const frame = useRef<View>(null);
  const hasNotch = Boolean(notch);
  const reports = useCardReports();
  const { card, position, dragHeight, ...moves } = useCardPosition({
    heights,
    hasNotch,
    isDraggable,
    hideKeyboardOnSwipe,
    frame,
    reports,
    onPositionChange,
    onHeightFinishedChanging,
  });

  const { cardTop, isHidden, isOutOfView, stand, show, hide } = useCardSlide({
    distance: heights.screenFull,
    isInPlace,
    delay,
    waitForBootsplashIsHidden,
    // Marks the card as not yet arrived as soon as it is asked to show, before any delay has
    // passed.
    onShow: () => reports.arrival(false),
    // The card is put at its first position without animation, since the slide is the movement to
    // be seen. The owner hears of the start last, when the position is set.
    onStart: () => {
      card.isOut = false;
      moves.moveToPosition({
        cardPosition: initialCardPosition,
        animate: false,
        callOnFinishMovingToPosition: false,
      });
      // The screen behind makes room while the card comes, not after.
      moves.onNaturalHeight(card.naturalHeight);
      startAnimatingIn?.();
    },
    // The move is finished before the arrival is reported, so that `doneAnimatingIn` comes after
    // both.
    onIn: () => {
      moves.finishMove(initialCardPosition);
      reports.arrival(true);
      if (catchesFocus) catchLostFocus(frame.current);
      doneAnimatingIn?.();
    },
    // Resets the card for its next showing. The move to the bottom is silent; a height of 0 is
    // then reported in its place.
    onOut: () => {
      moves.moveToPosition({
        cardPosition: CardPosition.Bottom,
        animate: false,
        callOnFinishMovingToPosition: false,
      });
      card.isOut = true;
      card.hasArrived = false;
      // Set before the callbacks run, so that `isCompletelyHidden` already answers true inside
      // `onHeightFinishedChanging` and `onClose`.
      card.height = 0;
      onHeightFinishedChanging?.(0);
      reports.departure();
      onClose?.();
    },
  });

  // Given no dependencies, so the handle is rebuilt with each drawing and its methods see the
  // current props.
  useImperativeHandle(ref, () => ({
    show,
    hide,
    moveToPosition: moves.moveToPosition,
    animateToPreviousPosition: moves.animateToPreviousPosition,
    // A card that counts its bottom position as hidden is hidden there too, even though its height
    // is not 0.
    isCompletelyHidden: () =>
      card.height === 0 ||
      (Boolean(hideOnCardPositionBottom) && moves.positionRef.current.position === CardPosition.Bottom),
    getDesiredMaxHeight: moves.getDesiredMaxHeight,
    hasNotch: () => hasNotch,
    isDraggable: () => isDraggable,
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first drawing shows the card
  useEffect(() => {
    // A card in place takes its stand at once, even if `shouldShowOnMount` is false.
    if (isInPlace) stand();
    else if (shouldShowOnMount) show();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: told when the keyboard changes, and only then
  useEffect(() => {
    // Effects also run after the first drawing, so the owner is told the position once at the
    // start, before any keyboard has appeared.
    const desiredMaxHeight = moves.getDesiredMaxHeight();
    if (keyboard.isKeyboardShowing && setPositionToAutoWithKeyboard) {
      moves.setPlace({ position: CardPosition.Auto });
    }
    onPositionChange?.(moves.positionRef.current.position, desiredMaxHeight);
  }, [keyboard]);

  const coversScreen = Boolean(backgroundOverlayColor);
  // Without an overlay the screen behind stays usable, so the card acts as a modal just while it
  // has one and is not hidden.
  const modal = useModal({ isActive: coversScreen && !isHidden, onEscape: onBackgroundOverlayPress });

  const flingHandlers = useFling(moves.fling);
  const imposedHeight = { [CardPosition.Middle]: heights.half, [CardPosition.Bottom]: heights.min };
  // A drag in progress decides the height, then the resting position. Auto leaves it undefined, so
  // that the content decides between the two limits. By default a card is draggable when it has a
  // notch; one that is not gets none of these heights.
  const frameHeights = isDraggable && {
    minHeight: heights.min,
    maxHeight: heights.max,
    height: dragHeight ?? (position === CardPosition.Auto ? undefined : imposedHeight[position]),
  };

  // The frame carries the movement and the height, the body what is seen. A `tabIndex` of -1 lets
  // code focus the frame without making it a stop for the Tab key. While out of view it is also
  // hidden from screen readers.
  const cardInFrame = (
    <Animated.View
      ref={frame}
      {...flingHandlers}
      tabIndex={catchesFocus ? -1 : undefined}
      aria-hidden={isOutOfView || undefined}
      style={[frameHeights, noOutline, { transform: [{ translateY: cardTop }] }, isOutOfView && outOfReach]}
    >
      <CardBody
        {...rest}
        notch={notch?.()}
        dragStrip={
          isDraggable && (
            <CardDragStrip
              position={position}
              onStart={moves.startDrag}
              onMove={moves.drag}
              onEnd={moves.endDrag}
              onStep={moves.step}
            />
          )
        }
        color={colors.primaryBackground}
        isDark={isDark}
        maxHeight={heights.max}
        bottomInset={insets.bottom}
        isKeyboardShowing={keyboard.isKeyboardShowing}
        bandColor={bottomGrabHandleBackgroundColor}
        isGalleryPreview={isGalleryPreview}
        contentContainerStyle={contentContainerStyle}
        onNaturalHeight={moves.onNaturalHeight}
        style={style}
      >
        {children}
      </CardBody>
    </Animated.View>
  );

  // The area ends above the part that the keyboard covers. The backdrop is drawn before the card
  // and so lies beneath it, and it goes as soon as the card is hidden.
  return (
    <CvnSafeAreaView
      {...(coversScreen && modal)}
      aria-label={label}
      edges={SIDES}
      onLayout={moves.onAreaLayout}
      style={[
        styles.area,
        clipped,
        noOutline,
        { bottom: coveredByKeyboard(keyboard.keyboardHeight) },
        wrapperStyleOverride,
      ]}
    >
      {!isHidden && backgroundOverlayColor ? (
        <Backdrop color={backgroundOverlayColor} onPress={onBackgroundOverlayPress} />
      ) : null}
      {ignoreKeyboardAvoidingView || isGalleryPreview ? (
        cardInFrame
      ) : (
        <KeyboardAvoidingView style={[styles.avoiding, wrapperStyleOverride]}>
          {cardInFrame}
        </KeyboardAvoidingView>
      )}
    </CvnSafeAreaView>
  );
};

/**
 * The bottom edge is left out because the body deals with that inset itself, by padding and band.
 */
const SIDES = ['left', 'right'] as const;

/**
 * With `box-none`, touches beside the card pass through to the screen behind. `flex-end` keeps the
 * card at the bottom, so that it grows upwards.
 */
const styles = StyleSheet.create({
  area: {
    pointerEvents: 'box-none',
    ...StyleSheet.flatten(commonStyles.fullAbsolute),
    justifyContent: 'flex-end',
    zIndex: 1,
    elevation: 20,
  },
  avoiding: { pointerEvents: 'box-none', flex: 1, justifyContent: 'flex-end' },
});
