/*
 * Renders the send button, which turns into a save button during an edit, with a cancel button
 * before it where that is allowed. It decides nothing about sending; presses go straight to the
 * callbacks.
 */
import { t } from '@/base/strings';
import { ToolButton } from '@/ui/button/ToolButton';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { IconType } from '@/ui/icons/Icon';
import { TestId } from '@/ui/testId';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  isEditing?: boolean;
  /**
   * The toolbar gives false in the note editor, so an edit there has only the save button.
   */
  canCancel: boolean;
  disabled?: boolean;
  onCancel?(): void;
  onSubmit(): void;
}

/** Touches beyond the edges count, but the two buttons of an edit leave each other their own. */
const slopOf = (side: 'left' | 'right') => ({ ...EXTRA_LARGE_HIT_SLOP, [side]: 0 });

/**
 * Cancel stands on the left and gives up its right margin, save its left one. Otherwise a touch
 * between the two could count for the wrong button.
 */
export const SendButtons = ({ isEditing, canCancel, disabled, onCancel, onSubmit }: Props) => {
  const { colors } = useTheme();
  return (
    <>
      {isEditing && canCancel && (
        <ToolButton
          icon={IconType.CLOSE}
          iconSize={16}
          color={colors.red}
          aria-label={t('chat_input_cancel_edit')}
          hitSlop={slopOf('right')}
          onPress={() => onCancel?.()}
        />
      )}
      <ToolButton
        icon={isEditing ? IconType.CHECK : IconType.SEND}
        iconSize={isEditing ? 26 : 20}
        color={colors.blue}
        aria-label={t(isEditing ? 'chat_input_save_edit' : 'chat_input_send')}
        testID={TestId.SUBMIT}
        hitSlop={isEditing ? slopOf('left') : EXTRA_LARGE_HIT_SLOP}
        disabled={disabled}
        onPress={onSubmit}
      />
    </>
  );
};
