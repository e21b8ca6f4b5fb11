/*
 * Draws a row of note tools in a horizontal scroll view. Flags decide which buttons are enabled,
 * and each press is passed to the host's callback; no state is kept here. The same row serves
 * above the keyboard and above the page, with spacing and the dismiss button set by props.
 */
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { ToolButton } from '@/ui/button/ToolButton';
import { IconType } from '@/ui/icons/Icon';
import { keepFocus } from '@/ui/press/keepFocus';
import { BORDER_DEFAULT_THIN } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import type { ToolbarFlags } from './protocol';

export interface NoteEditorToolbarProps extends ScrollViewProps {
  /**
   * Without flags the media button is enabled and the four editing buttons are disabled.
   */
  toolbarFlags?: ToolbarFlags;
  hideDismissKeyboard?: boolean;
  /** On each side of a divider. */
  dividerSpacing?: number;
  /** Between the two buttons of a pair. */
  iconSpacing?: number;
  onPressMedia?(): void;
  onPressDedent?(): void;
  onPressIndent?(): void;
  onPressUndo?(): void;
  onPressRedo?(): void;
  onPressDismissKeyboard?(): void;
}

/**
 * An absent flag counts as disabled. The left margin is for the second button of a pair and for
 * the dismiss button.
 */
const tool = (
  icon: IconType,
  label: StringKey,
  isEnabled?: boolean,
  onPress?: () => void,
  marginLeft = 0,
) => (
  <ToolButton
    icon={icon}
    aria-label={t(label)}
    disabled={!isEnabled}
    onPress={() => onPress?.()}
    style={{ marginLeft }}
  />
);

/** The buttons for a note; the editor's page says which of them can be pressed. */
export const NoteEditorToolbar = ({
  toolbarFlags = {},
  hideDismissKeyboard = false,
  dividerSpacing = spacingScale[3],
  iconSpacing = spacingScale[2],
  onPressMedia,
  onPressDedent,
  onPressIndent,
  onPressUndo,
  onPressRedo,
  onPressDismissKeyboard,
  contentContainerStyle,
  ...rest
}: NoteEditorToolbarProps) => {
  const { colors } = useTheme();
  // Read-only replaces the whole set of flags: {isReadOnly: true, hasUndos: true} leaves
  // `hasUndos` undefined, so Undo is disabled along with the rest. The dismiss button doesn't
  // depend on flags and still works.
  const can: ToolbarFlags = toolbarFlags.isReadOnly ? { isMediaDisabled: true } : toolbarFlags;
  const divider = (
    <View style={[styles.divider, { marginHorizontal: dividerSpacing, backgroundColor: colors.divider }]} />
  );
  // Taps have to reach the buttons while the keyboard is up, instead of being spent on closing it.
  // `rest` follows the defaults and can override them, while `contentContainerStyle` is taken out
  // of it to be merged with the row's own style.
  return (
    <ScrollView
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      {...keepFocus}
      {...rest}
      contentContainerStyle={[styles.row, contentContainerStyle]}
    >
      {tool(IconType.MEDIA, 'chat_input_add_media', !can.isMediaDisabled, onPressMedia)}
      {divider}
      {tool(IconType.DEDENT, 'note_editor_dedent', can.hasLeftIndent, onPressDedent)}
      {tool(IconType.INDENT, 'note_editor_indent', can.hasRightIndent, onPressIndent, iconSpacing)}
      {divider}
      {tool(IconType.UNDO, 'undo', can.hasUndos, onPressUndo)}
      {tool(IconType.REDO, 'note_editor_redo', can.hasRedos, onPressRedo, iconSpacing)}
      <View style={styles.room} />
      {!hideDismissKeyboard &&
        tool(
          IconType.DISMISS_KEYBOARD,
          'note_editor_dismiss_keyboard',
          true,
          onPressDismissKeyboard,
          dividerSpacing,
        )}
    </ScrollView>
  );
};

/**
 * The row grows to at least the width of the scroll view, and `room` takes what is left over,
 * pushing the dismiss button to the far end. When the buttons need more width, `room` shrinks to
 * nothing and the row scrolls.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 1, alignItems: 'center' },
  divider: { alignSelf: 'stretch', width: BORDER_DEFAULT_THIN },
  room: { flexGrow: 1 },
});
