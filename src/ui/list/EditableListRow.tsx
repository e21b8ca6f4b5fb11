/*
 * Draws one row: a marker, then the text or an input, then the icons, all wrapped in a swipe that
 * deletes. Presses are nested, so the innermost part that is hit decides: the text of an editable
 * row starts editing, while the space around it toggles. A drag starts from the handle or from a
 * long press, and both end in the same onLetGo. The row keeps no editing state of its own;
 * everything it does is reported to the list through its props.
 */
import { type ReactNode, useState } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isNonEmptyString } from '@/base/text';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { type TextClass, textClassStyles } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { DragHandle } from './DragHandle';
import type { EditableListContentMetadata, EditableListType } from './editableListTypes';
import { RowMarker } from './RowMarker';
import { SwipeRow } from './SwipeRow';

/**
 * A multiple of the font size, not a height in itself.
 */
const LINE_HEIGHT = 1.35;

interface Props extends EditableListContentMetadata {
  type: EditableListType;
  textType: TextClass;
  multiline: boolean;
  idx: number;
  /**
   * The number of rows in the list, which the handle gives as its greatest position.
   */
  count: number;
  text?: string;
  /** Stands in place of the text. */
  input?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /**
   * True in every row while one of them is dragged, not just in that one.
   */
  isDragging: boolean;
  /**
   * Reached in three ways: the bin, the button behind the row, and a full swipe.
   */
  onDelete(): void;
  onToggle(): void;
  onEdit(): void;
  onGrab(event: GestureResponderEvent): void;
  onLetGo(): void;
  onStep(step: number): void;
}

/** Fingers swipe instead, so it shows only under the mouse and with the focus. */
const Bin = ({ label, isPointedAt, onPress }: { label: string; isPointedAt: boolean; onPress(): void }) => {
  const styles = useStyles(createStyles);
  // Needed beside the pointer, as somebody who tabs to the bin may have no mouse over the row. For
  // the same reason it is made transparent instead of being left out: what isn't rendered can't
  // take the focus.
  const [hasFocus, setHasFocus] = useState(false);
  return (
    <CvnPressableOpacity
      aria-label={label}
      onPress={onPress}
      onFocus={() => setHasFocus(true)}
      onBlur={() => setHasFocus(false)}
      style={[styles.bin, !isPointedAt && !hasFocus && styles.unseen]}
    >
      <Icon type={IconType.TRASH} iconSize={13} color={useTheme().colors.placeholder} />
    </CvnPressableOpacity>
  );
};

/** Box, pencil, bin and handle are the row's controls; the row and its text only make them easier to hit. */
const RowContent = ({ editable, draggable, input, style, ...row }: Props) => {
  // Fingers and pens enter with a pointer event as well, so the type is checked and only a mouse
  // counts.
  const [isPointedAt, setIsPointedAt] = useState(false);
  const { type, textType, multiline, idx, count, text, isSelected, onToggle, onEdit, onGrab, onLetGo } = row;
  const theme = useTheme();
  const styles = useStyles(createStyles);
  // Marker, body and icons share this least height and centre their content in it, so they stay
  // level with the first line when the text wraps. A font size of 20 gives 27.
  const firstLine = { minHeight: LINE_HEIGHT * textClassStyles(theme, textType).fontSize };
  // Spread over the inner pressables too, because the one that is hit keeps the press from the row
  // around it. The end of any press calls onLetGo, even a short one, so it has to bear a call
  // without a drag. Rows that can't be dragged get no handlers at all.
  const held = draggable ? { onLongPress: onGrab, onPressOut: onLetGo } : undefined;
  // The rest of one's own text can be read by editing it, but not that of a given choice.
  const showsAll = multiline || !editable;
  const iconLook = { iconSize: 13, color: theme.colors.gray };

  // An editable row has a pencil and one that isn't has a lock, both only beside text that isn't
  // empty. Where all lines show, the parts align at the top, otherwise in the middle. The bin
  // needs a browser and a row that is both editable and draggable.
  return (
    <Pressable
      {...AROUND_CONTROLS}
      {...held}
      onPress={onToggle}
      onPointerEnter={({ nativeEvent }) => setIsPointedAt(nativeEvent.pointerType === 'mouse')}
      onPointerLeave={() => setIsPointedAt(false)}
      style={[styles.row, showsAll && styles.top, style]}
    >
      <View style={[styles.beside, firstLine]}>
        <RowMarker {...{ type, textType, idx, text, isSelected, onToggle }} />
      </View>
      {input ? (
        // A press into the field is not one on its row.
        <Pressable
          {...AROUND_CONTROLS}
          testID={TestId.EDITABLE_LIST_INPUT_ITEM}
          style={[styles.body, firstLine]}
        >
          {input}
        </Pressable>
      ) : (
        <Pressable
          {...AROUND_CONTROLS}
          {...held}
          testID={TestId.EDITABLE_LIST_INPUT_ITEM_PRESSABLE_TEXT}
          onPress={editable ? onEdit : onToggle}
          style={[styles.body, firstLine]}
        >
          <Text type={textType} numberOfLines={showsAll ? undefined : 1}>
            {text}
          </Text>
        </Pressable>
      )}
      <View style={[styles.beside, styles.icons, firstLine]}>
        {isNonEmptyString(text) &&
          (editable ? (
            <CvnPressableOpacity
              {...held}
              aria-label={`${t('edit')} ${text}`}
              hitSlop={LARGE_HIT_SLOP}
              onPress={onEdit}
            >
              <Icon type={IconType.PENCIL_FILLED} {...iconLook} />
            </CvnPressableOpacity>
          ) : (
            <Pressable {...AROUND_CONTROLS} {...held}>
              <Icon type={IconType.LOCK_FILLED} {...iconLook} />
            </Pressable>
          ))}
        {editable && draggable && Platform.OS === 'web' && (
          <Bin label={`${t('delete')} ${text ?? ''}`} isPointedAt={isPointedAt} onPress={row.onDelete} />
        )}
        {draggable && (
          <DragHandle
            name={text ?? ''}
            position={idx + 1}
            {...{ count, onGrab, onLetGo }}
            onStep={row.onStep}
          />
        )}
      </View>
    </Pressable>
  );
};

export const EditableListRow = (props: Props) => {
  const { red, redDarker } = useTheme().colors;
  // Swiping is off during a drag, or a finger that strays sideways could uncover the delete button
  // or even delete the row.
  const { editable, isDragging, onDelete } = props;
  const bin = {
    label: t('delete'),
    icon: IconType.TRASH,
    color: red,
    pressedColor: redDarker,
    testID: TestId.DELETE,
  };
  // A full swipe and a press on the button behind the row run the same onDelete.
  return (
    <SwipeRow
      isPlain
      disabled={!editable || isDragging}
      trailing={[{ ...bin, onPress: onDelete }]}
      onFullSwipe={onDelete}
    >
      <RowContent {...props} />
    </SwipeRow>
  );
};

/**
 * The bin is placed against the left edge of the icons and takes no width, so the text doesn't
 * wrap anew when it appears. Its background hides the words beneath, and while unseen it lets
 * presses through to them.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[2],
      paddingVertical: spacingScale[2],
      backgroundColor: colors.primaryBackground,
    },
    top: { alignItems: 'flex-start' },
    beside: { flexDirection: 'row', alignItems: 'center' },
    icons: { gap: spacingScale[5] },
    // Over the end of the text, which keeps its room.
    bin: {
      position: 'absolute',
      right: '100%',
      padding: spacingScale[1],
      paddingRight: spacingScale[1] + spacingScale[4],
      backgroundColor: colors.primaryBackground,
    },
    unseen: { opacity: 0, pointerEvents: 'none' },
    body: { flex: 1, justifyContent: 'center' },
  }) as const;
