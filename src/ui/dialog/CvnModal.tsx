/*
 * Draws a dialog inside the parent's own view, without opening a window. The outer view makes room
 * for the safe area and the keyboard, the backdrop takes presses beside the card, and `useModal`
 * supplies the card's modal behaviour for the given layer. Closing is only reported: the dialog
 * stays until the parent stops rendering it. Theme, insets and keyboard state come from hooks
 * unless given as props.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { spacingScale } from '@/base/spacing';
import { LayerLevel } from '@/ui/hooks/layers';
import { useInsets } from '@/ui/hooks/useInsets';
import { useModal } from '@/ui/hooks/useModal';
import { coveredByKeyboard } from '@/ui/keyboard/coveredByKeyboard';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline } from '@/ui/motion/webStyles';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';
import { Backdrop } from './Backdrop';
import { KeyboardAvoidingView } from './KeyboardAvoidingView';
import { useLowWindow } from './useLowWindow';

interface CvnModalProps {
  children?: ReactNode;
  closeOnBackgroundPress?: boolean;
  closeHandler?(): void;
  /** Escape and the back button do what a press on the background does, when absent. */
  onEscape?(): void;
  useSafeArea?: boolean;
  backdropColor?: string;
  popupContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Has an effect on iOS only; elsewhere `KeyboardAvoidingView` returns its children without a
   * view.
   */
  popupKeyboardAvoidingViewStyle?: StyleProp<ViewStyle>;
  popupStyle?: StyleProp<ViewStyle>;
  /**
   * Colours the backdrop and the card; the children are not given it.
   */
  theme?: Theme;
  insets?: EdgeInsets;
  isKeyboardShowing?: boolean;
  level?: LayerLevel;
  'aria-label'?: string;
}

/** A dimmed backdrop over its parent, with one bounded card in the middle. */
export const CvnModal = ({ closeOnBackgroundPress = true, useSafeArea = true, ...props }: CvnModalProps) => {
  const { children, closeHandler, level = LayerLevel.SCREEN } = props;
  const currentTheme = useTheme();
  const currentInsets = useInsets();
  const keyboard = useIsKeyboardShowing();
  const { colors } = props.theme ?? currentTheme;
  const insets = props.insets ?? currentInsets;
  // The prop decides about the bottom padding alone. The margin below the dialog still follows the
  // keyboard height from the hook.
  const isKeyboardShowing = props.isKeyboardShowing ?? keyboard.isKeyboardShowing;

  const lowWindow = useLowWindow();
  // With `closeOnBackgroundPress` off, Escape does nothing either, unless `onEscape` is given.
  const close = closeOnBackgroundPress ? closeHandler : undefined;
  const modal = useModal({ level, onEscape: props.onEscape ?? close });

  // An open keyboard already covers the bottom inset, so keeping it would leave a gap above the
  // keys. When `useSafeArea` is off this is `false`, which a style list ignores.
  const padding = useSafeArea && {
    paddingTop: insets.top,
    paddingLeft: insets.left,
    paddingRight: insets.right,
    paddingBottom: isKeyboardShowing ? 0 : insets.bottom,
  };

  // In the card's style list later entries win: `popupStyle` can change the card's own look, and
  // `lowWindow` comes last so that it holds over both.
  return (
    <View
      style={[
        commonStyles.fullAbsolute,
        commonStyles.containerNoFlexHorizontal,
        padding,
        { marginBottom: coveredByKeyboard(keyboard.keyboardHeight) },
      ]}
    >
      <Backdrop color={props.backdropColor ?? colors.backgroundOverlay} onPress={close} />
      <View style={[styles.container, props.popupContainerStyle]}>
        <KeyboardAvoidingView style={[styles.avoiding, props.popupKeyboardAvoidingViewStyle]}>
          <View
            {...modal}
            role={level === LayerLevel.ALERT ? 'alertdialog' : 'dialog'}
            aria-label={props['aria-label']}
            style={[
              styles.card,
              { backgroundColor: colors.primaryBackground },
              noOutline,
              props.popupStyle,
              lowWindow,
            ]}
          >
            {children}
          </View>
        </KeyboardAvoidingView>
      </View>
    </View>
  );
};

/**
 * The container, the avoiding view and the card may all shrink, which keeps a tall card within the
 * space left and lets a scrolling child scroll instead of overflowing.
 */
const styles = StyleSheet.create({
  // What lies beside the card belongs to the backdrop.
  container: { pointerEvents: 'box-none', flexShrink: 1, maxHeight: '100%' },
  avoiding: { pointerEvents: 'box-none', flexDirection: 'row', justifyContent: 'center', flexShrink: 1 },
  card: {
    flexShrink: 1,
    margin: spacingScale.standard,
    padding: spacingScale.standard,
    maxWidth: 600,
    maxHeight: 800,
    borderRadius: BORDER_RADIUS_MEDIUM,
  },
});
