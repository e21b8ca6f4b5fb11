/*
 * Offers a row's choices in an action sheet, opened by a button laid over the row's corner. The
 * button stays mounted while unseen, so that it can still take the focus, which in turn makes it
 * visible. Once it has been pressed, its removal hands the focus on within the list.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { showActionSheet } from '@/ui/overlay/ActionSheet';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { keepFocusInList } from './keepFocusInList';

export interface RowChoice {
  label: string;
  isDestructive?: boolean;
  onPress(): void;
}

/**
 * Cancel is appended last, so its index equals the number of choices. With two choices it is 2,
 * `choices[2]` is undefined and nothing runs; a missing index takes the same way. Only the first
 * destructive choice is marked, and the index is -1 if there is none.
 */
export const showRowMenu = (choices: readonly RowChoice[]) =>
  showActionSheet(
    {
      options: [...choices.map(({ label }) => label), t('cancel')],
      cancelButtonIndex: choices.length,
      destructiveButtonIndex: choices.findIndex(({ isDestructive }) => isDestructive),
    },
    (index = choices.length) => choices[index]?.onPress(),
  );

interface Props {
  /** Of the row. */
  label: string;
  choices: readonly RowChoice[];
  isPointedAt: boolean;
}

/** What fingers reach by swiping, for the mouse, the keyboard and screen readers. It shows only to those. */
export const RowMenuButton = ({ label, choices, isPointedAt }: Props) => {
  const styles = useStyles(getStyles);
  const button = useRef<View>(null);
  // A ref, because the cleanup below has to read the latest value and nothing is drawn from it.
  const wasUsed = useRef(false);
  const [hasFocus, setHasFocus] = useState(false);
  const isSeen = isPointedAt || hasFocus;
  // The cleanup of a layout effect runs before the element leaves the document. `keepFocusInList`
  // needs that in a browser, where it climbs the parents and compares positions.
  useLayoutEffect(() => {
    const control = button.current;
    return () => {
      if (wasUsed.current) keepFocusInList(control);
    };
  }, []);

  return (
    <CvnPressableOpacity
      ref={button}
      aria-label={`${t('row_actions')}: ${label}`}
      aria-haspopup="menu"
      onFocus={() => setHasFocus(true)}
      onBlur={() => setHasFocus(false)}
      onPress={() => {
        wasUsed.current = true;
        showRowMenu(choices);
      }}
      style={[styles.button, !isSeen && styles.unseen]}
    >
      {isSeen && <Icon type={IconType.MORE} iconSize={14} />}
    </CvnPressableOpacity>
  );
};

const getStyles = ({ colors }: Theme) => ({
  button: {
    ...commonStyles.containerNoFlex,
    position: 'absolute' as const,
    right: spacingScale[3],
    bottom: spacingScale[2],
    width: 32,
    height: 26,
    borderRadius: 13,
    backgroundColor: colors.secondaryBackground,
  },
  unseen: { opacity: 0, pointerEvents: 'none' as const },
});
