/*
 * Puts a dimmed backdrop and a centred box into a window component, which is the one passed in,
 * else the one from the context, else `WindowLayer`. The outer component settles the window and
 * its ways to close; the inner one draws the content and registers it with `useModal`. Visibility
 * belongs to the parent: a press or Escape only calls back.
 */
import { type ComponentType, createContext, type ReactNode, useContext } from 'react';
import { type ModalProps, Platform, type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { LayerLevel } from '@/ui/hooks/layers';
import { useModal } from '@/ui/hooks/useModal';
import { coveredByKeyboard } from '@/ui/keyboard/coveredByKeyboard';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline } from '@/ui/motion/webStyles';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { Backdrop } from './Backdrop';
import { useLowWindow } from './useLowWindow';
import { WindowLayer } from './WindowLayer';

interface Props extends ModalProps {
  /**
   * Goes both to the window and to `useModal`, which have to agree on whether the overlay is open.
   */
  isVisible?: boolean;
  animated?: boolean;
  /** Also for the back button and Escape. Without it only the content closes the window. */
  onBackdropPress?(): void;
  /** For a window that a press beside it leaves open. */
  onEscape?(): void;
  children?: ReactNode;
  backdropStyle?: StyleProp<ViewStyle>;
  overlayStyle?: StyleProp<ViewStyle>;
  /**
   * Takes precedence over the context, for a single overlay that needs another window.
   */
  ModalComponent?: ComponentType<ModalProps>;
}

/** What overlays are drawn in, unless they name something of their own. */
export const OverlayWindowContext = createContext<ComponentType<ModalProps>>(WindowLayer);

/** A box in the middle of a window of its own, above all screens. */
export const CvnOverlay = ({
  isVisible = true,
  animated = true,
  onBackdropPress,
  onEscape = onBackdropPress,
  children,
  backdropStyle,
  overlayStyle,
  ModalComponent,
  'aria-label': label,
  ...rest
}: Props) => {
  const usual = useContext(OverlayWindowContext);
  const Window = ModalComponent ?? usual;
  // The remaining props are spread last, so a caller can replace the settings above them, such as
  // `transparent` or `animationType`. `onEscape` is not among them: it goes to the content.
  return (
    <Window
      transparent
      animationType={animated ? 'fade' : 'none'}
      visible={isVisible}
      onRequestClose={onBackdropPress}
      {...rest}
    >
      <OverlayContent
        aria-label={label}
        isVisible={isVisible}
        onBackdropPress={onBackdropPress}
        onEscape={onEscape}
        backdropStyle={backdropStyle}
        overlayStyle={overlayStyle}
      >
        {children}
      </OverlayContent>
    </Window>
  );
};

/**
 * A component of its own, so that its hooks run inside the chosen window and see the contexts
 * which that window provides.
 */
const OverlayContent = ({
  isVisible,
  onBackdropPress,
  onEscape,
  backdropStyle,
  overlayStyle,
  ...rest
}: Props) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const keyboardHeight = useKeyboardHeight();
  // No `KeyboardAvoidingView` surrounds this box, unlike the card of `CvnModal`, so on iOS the
  // margin has to make up for the whole keyboard. Elsewhere `coveredByKeyboard` tells how much is
  // needed.
  const lift = Platform.OS === 'ios' ? keyboardHeight : coveredByKeyboard(keyboardHeight);
  const lowWindow = useLowWindow();
  // The content is handed to the window even while hidden, so `isActive` must follow the
  // visibility, or a closed overlay could still answer Escape.
  const modal = useModal({ isActive: isVisible, level: LayerLevel.WINDOW, onEscape });

  // The backdrop comes first and thus lies below. The layer above it fills the window too, but
  // lets presses beside the box through to the backdrop.
  return (
    <>
      <Backdrop color={colors.backgroundOverlay} onPress={onBackdropPress} style={backdropStyle} />
      <View style={[commonStyles.fullAbsolute, commonStyles.containerNoFlex, styles.layer]}>
        <View
          {...modal}
          aria-label={rest['aria-label']}
          style={[styles.box, { marginBottom: lift }, noOutline, overlayStyle, lowWindow]}
        >
          {rest.children}
        </View>
      </View>
    </>
  );
};

/**
 * The shadow depends on the dark flag and not on the colours, which is why both are taken.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  // Along a row the box gives way to the window's width, however long its words are.
  layer: { flexDirection: 'row' as const, pointerEvents: 'box-none' as const },
  box: {
    flexShrink: 1,
    maxWidth: 600,
    maxHeight: '100%' as const,
    marginHorizontal: spacingScale.standard,
    padding: spacingScale.standard,
    backgroundColor: colors.primaryBackground,
    borderRadius: BORDER_RADIUS_MEDIUM,
    ...(isDark ? commonStyles.modalDropShadowDarkMode : commonStyles.modalDropShadow),
  },
});
