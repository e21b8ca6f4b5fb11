/*
 * Draws the sign that stands in front of a list entry. Ordered and unordered lists get a piece of
 * text; the two selection types get a checkbox icon. Ticks are not kept here: a press calls
 * `onToggle`, and the box changes once `isSelected` comes back changed.
 */
import { StyleSheet } from 'react-native';
import { BULLET_UNICODE, isNonEmptyStringAfterTrim } from '@/base/text';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { type TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { EditableListType } from './editableListTypes';

interface Props {
  type: EditableListType;
  textType: TextClass;
  /**
   * Counted from 0, while the number drawn is one higher: 0 reads "1.".
   */
  idx: number;
  text?: string;
  isSelected?: boolean;
  onToggle(): void;
}

/** The box, number or bullet in front of an entry. */
export const RowMarker = ({ type, textType, idx, text, isSelected = false, onToggle }: Props) => {
  const theme = useTheme();
  const { blue, placeholder } = theme.colors;
  const isBlank = !isNonEmptyStringAfterTrim(text);

  if (type === EditableListType.ORDERED || type === EditableListType.UNORDERED) {
    return (
      <Text type={textType} style={[styles.sign, isBlank && { color: placeholder }]}>
        {type === EditableListType.ORDERED ? `${idx + 1}.` : BULLET_UNICODE}
      </Text>
    );
  }

  const { fontSize } = textClassStyles(theme, textType);
  // An `UNSELECTABLE_SELECTION` row keeps an empty box even if `isSelected` is true.
  const isTicked = type === EditableListType.SELECTION && isSelected;
  const canBeTicked = type === EditableListType.SELECTION && !isBlank;
  const box = (
    <Icon
      type={isTicked ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
      iconSize={fontSize}
      color={isTicked ? blue : canBeTicked ? undefined : placeholder}
    />
  );
  // A blank entry gets the bare icon, so there is nothing to press until it has text.
  return canBeTicked ? (
    <Tickable isOn={isTicked} aria-label={text} hitSlop={LARGE_HIT_SLOP} onPress={onToggle}>
      {box}
    </Tickable>
  ) : (
    box
  );
};

const styles = StyleSheet.create({ sign: { minWidth: 16, fontVariant: ['tabular-nums'] } });
