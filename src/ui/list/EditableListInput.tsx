/*
 * Renders the entries as rows and joins each to the editing state kept by useListEditing. That
 * hook supplies the entries, their flags, the focus, the drag and the actions of each row, and the
 * caller's callbacks are handed to it rather than called from the rows. A row shows either its
 * text or an input, depending on the focus, and is shifted by a transform while a drag goes on.
 * Separately, layout and scroll events feed a small hook that decides whether to hint at rows
 * further down.
 */
import { useRef, useState } from 'react';
import { Platform, ScrollView, View } from 'react-native';
import { fill, t } from '@/base/strings';
import { isNonEmptyString } from '@/base/text';
import { ImageScrollCollapse2 } from '@/ui/background/pictures';
import { useFocusNet } from '@/ui/hooks/useFocusNet';
import { ContentInput } from '@/ui/input/ContentInput';
import { TextInput } from '@/ui/input/TextInput';
import { noOutline } from '@/ui/motion/webStyles';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { EditableListRow } from './EditableListRow';
import {
  type EditableContents,
  type EditableListOptions,
  EditableListType,
  keyOfContent,
  type RowInputProps,
} from './editableListTypes';
import { useListEditing } from './useListEditing';

/** Less than this below the visible part is not worth a hint. */
const SHOW_MORE_THRESHOLD = 20;

/**
 * Takes out onAutocomplete, so that ContentInput isn't handed a prop meant for inputs that
 * complete.
 */
const PlainRowInput = ({ onAutocomplete: _, ...rest }: RowInputProps) => <ContentInput {...rest} />;

/**
 * The three sizes come from different events in no fixed order, so each event merges its own into
 * the ref and the answer is worked out anew.
 */
const useHasMoreBelow = () => {
  const sizes = useRef({ visible: 0, content: 0, offset: 0 });
  const [hasMoreBelow, setHasMoreBelow] = useState(false);
  const note = (change: Partial<typeof sizes.current>) => {
    sizes.current = { ...sizes.current, ...change };
    const { visible, content, offset } = sizes.current;
    // With 300 visible of 500, the hint shows at offset 0, as 300 is less than 480, and goes at
    // offset 180, as 480 is not. Until the container has been measured, visible is 0 and nothing
    // shows.
    setHasMoreBelow(visible > 0 && visible + offset < content - SHOW_MORE_THRESHOLD);
  };
  return [hasMoreBelow, note] as const;
};

/** Short entries that are typed row by row, completed, ticked, swiped away and dragged into order. */
export const EditableListInput = ({
  type = EditableListType.ORDERED,
  contents,
  contentClientIdToMetadataMap,
  onSelectContent,
  onAddContent,
  onEditContent,
  onAutocompleteContent,
  onDeleteContent,
  onReorderContents,
  onCurrentInputIndexChange,
  onDragBegin,
  onDragEnd,
  onInputFocus,
  textType = TextClass.p3,
  placeholder,
  limitPlaceholderToLastInput = true,
  multiline = true,
  blurOnSubmit = false,
  useShowMoreContentsIndicator: allowsShowMore = true,
  InputType = PlainRowInput,
  editableListInputStyle,
  ...list
}: EditableContents & EditableListOptions) => {
  const styles = useStyles(createStyles);
  const container = useRef<View>(null);
  const [hasMoreBelow, noteSizes] = useHasMoreBelow();
  const { entries, flagsOf, focus, drag, actionsOf } = useListEditing(
    {
      ...{ type, contents, contentClientIdToMetadataMap, onSelectContent, onAddContent, onEditContent },
      ...{ onAutocompleteContent, onDeleteContent, onReorderContents },
      ...{ onCurrentInputIndexChange, onInputFocus, onDragBegin, onDragEnd },
    },
    container,
  );
  const { hiddenInput } = focus;
  // A row that is deleted takes its bin with it, and the bin the focus.
  const net = useFocusNet(entries.length);
  // Compared with undefined because 0 is a row too: a plain truth test would miss a drag of the
  // first one.
  const isDragging = drag.draggedIdx !== undefined;
  // In a browser's field of several lines the return key breaks the line, unless it blurs.
  const blursOnSubmit = blurOnSubmit || (multiline && Platform.OS === 'web');

  const rows = entries.map((entry, idx) => {
    // The same key names the row for React, for its input's handle and for its measured height. It
    // must stay with the entry when the order changes, or these would end up with another row.
    const key = keyOfContent(entry);
    const flags = flagsOf(entry);
    const actions = actionsOf(entry, idx);
    const isDragged = idx === drag.draggedIdx;
    // Only the current row and the empty ones are inputs, and only if they are editable. With
    // "Milk", "Eggs" and an empty last row, and the focus on the first, rows 0 and 2 are inputs
    // and row 1 is text. Pressing that text moves the focus there, which swaps it for an input. By
    // default the placeholder shows in the last row alone.
    const input = flags.editable && (idx === focus.currentIdx || !isNonEmptyString(entry.text)) && (
      <InputType
        ref={(handle) => focus.register(key, handle)}
        content={entry}
        aria-label={fill(t('list_row_input'), { '%d': idx + 1 })}
        placeholder={!limitPlaceholderToLastInput || idx === entries.length - 1 ? placeholder : undefined}
        {...{ multiline, textType }}
        autoExpand
        autoCapitalize="sentences"
        scrollEnabled={!multiline}
        submitBehavior={blursOnSubmit ? 'blurAndSubmit' : 'submit'}
        customStyle={noOutline}
        onEdit={actions.type}
        onSubmit={actions.submit}
        onKeyPress={actions.pressKey}
        onAutocomplete={actions.pick}
        onFocus={() => focus.onFocus(idx)}
        onBlur={() => focus.onBlur(idx)}
      />
    );
    // The wrapper reports its height for the drag to reckon with. Rows are only moved by a
    // transform while one is dragged, so the layout itself stays as it was, and the dragged one is
    // drawn 5% larger.
    return (
      <View
        key={key}
        role="listitem"
        onLayout={({ nativeEvent }) => drag.setHeight(key, nativeEvent.layout.height)}
        style={[
          isDragged && styles.dragged,
          isDragging && { transform: [{ translateY: drag.shiftOf(idx) }, { scale: isDragged ? 1.05 : 1 }] },
        ]}
      >
        <EditableListRow
          {...flags}
          {...{ type, textType, multiline, idx, input, isDragging }}
          onDelete={actions.remove}
          count={entries.length}
          text={entry.text}
          style={editableListInputStyle}
          onToggle={actions.toggle}
          onEdit={() => focus.moveFocus(idx)}
          onGrab={(event) => drag.begin(idx, event)}
          onLetGo={drag.letGo}
          onStep={actions.step}
        />
      </View>
    );
  });

  // The visible height is measured on this outer view and the content height on the scroll view
  // inside. It can shrink with its parent, which is when rows get hidden below.
  return (
    <View
      ref={container}
      onLayout={({ nativeEvent }) => noteSizes({ visible: nativeEvent.layout.height })}
      style={styles.container}
    >
      <ScrollView
        keyboardShouldPersistTaps="always"
        scrollEventThrottle={50}
        scrollEnabled={!isDragging}
        {...list}
        onScroll={(event) => {
          // This handler and the next come after the caller's props and so replace theirs, which
          // is why both pass the event on.
          noteSizes({ offset: event.nativeEvent.contentOffset.y });
          list.onScroll?.(event);
        }}
        onContentSizeChange={(width, height) => {
          noteSizes({ content: height });
          list.onContentSizeChange?.(width, height);
        }}
      >
        <View ref={net} role="list" tabIndex={-1} style={noOutline} {...drag.listHandlers}>
          {rows}
        </View>
      </ScrollView>
      {allowsShowMore && hasMoreBelow && (
        <View style={styles.more}>
          <ImageScrollCollapse2 style={styles.morePicture} />
        </View>
      )}
      <TextInput ref={hiddenInput} value="" aria-hidden tabIndex={-1} style={styles.hidden} />
    </View>
  );
};

/**
 * The dragged row is raised above its neighbours, which it would otherwise slide beneath. The hint
 * lies over the last visible row and lets touches through to it.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    container: { flexShrink: 1 },
    dragged: { zIndex: 1 },
    more: {
      pointerEvents: 'none',
      position: 'absolute',
      bottom: 0,
      left: 0,
      right: 0,
      alignItems: 'center',
      backgroundColor: colors.primaryBackground,
    },
    morePicture: { width: 14, height: 12, transform: [{ rotate: '180deg' }] },
    // Android gives no focus to a view without a size.
    hidden: { position: 'absolute', bottom: 0, width: 1, height: 1, opacity: 0, overflow: 'hidden' },
  }) as const;
