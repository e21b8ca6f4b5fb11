import type { ReactNode } from 'react';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TOUCHABLE_ACTIVE_OPACITY } from './sizes';

export interface ItemPressProps {
  disabled: boolean;
  onLongPress(): void;
  children: ReactNode;
}

/** A press on an item puts the keyboard away; a long one asks for its menu. */
export const ItemPress = (props: ItemPressProps) => (
  <CvnPressableOpacity
    {...props}
    // A screen reader goes to the texts and buttons inside.
    accessible={false}
    activeOpacity={TOUCHABLE_ACTIVE_OPACITY}
    onPress={() => Keyboard.dismiss()}
  />
);
