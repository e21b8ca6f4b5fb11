import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/ui/theme/themes';
import type { CardPosition } from './position';

export interface MoveToPositionArgs {
  cardPosition: CardPosition;
  animate?: boolean;
  callOnFinishMovingToPosition?: boolean;
}

export interface CardViewHandle {
  show(callback?: () => void): void;
  hide(callback?: () => void): void;
  moveToPosition(args: MoveToPositionArgs): void;
  animateToPreviousPosition(): void;
  isCompletelyHidden(): boolean;
  /** What the content may use at the present position. */
  getDesiredMaxHeight(): number;
  hasNotch(): boolean;
  isDraggable(): boolean;
}

export interface CardViewProps extends ViewProps {
  children?: ReactNode;
  ref?: Ref<CardViewHandle>;
  /** Draws the notch. A card that has one can be dragged, unless `isDraggable` says otherwise. */
  notch?(): ReactNode;
  /** Floats above the card's upper right corner, and moves with it. */
  companion?: ReactNode;
  isDraggable?: boolean;
  initialCardPosition?: CardPosition;
  hideOnCardPositionBottom?: boolean;
  /** Kept free above the card at its greatest height. */
  cardMaxHeightMarginTop?: number;
  hideKeyboardOnSwipe?: boolean;
  setPositionToAutoWithKeyboard?: boolean;
  waitForBootsplashIsHidden?: boolean;
  shouldShowOnMount?: boolean;
  /** A card that shows on mount stands there at once: it takes the place of an equal one. */
  isInPlace?: boolean;
  /** Takes the focus on arrival, if that was lost with the card before. */
  catchesFocus?: boolean;
  /** In ms, before the card slides in. */
  delay?: number;
  /** Of the band along the card's lower edge, and of the system's navigation bar. */
  bottomGrabHandleBackgroundColor?: string | null;
  /** With a backdrop, the card has the screen to itself until it leaves. */
  backgroundOverlayColor?: string;
  onBackgroundOverlayPress?(): void;
  ignoreKeyboardAvoidingView?: boolean;
  isGalleryPreview?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  wrapperStyleOverride?: StyleProp<ViewStyle>;
  theme?: Theme;
  isDark?: boolean;
  headerHeight?: number;
  insets?: EdgeInsets;
  onPositionChange?(position: CardPosition, desiredMaxHeight: number): void;
  /** After every move and change of content, and 0 once the card has left. */
  onHeightFinishedChanging?(height: number): void;
  startAnimatingIn?(): void;
  doneAnimatingIn?(): void;
  onClose?(): void;
}
