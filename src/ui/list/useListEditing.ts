/*
 * Sits between the rows of an editable list and its owner. Each render filters the owner's
 * contents into `entries`, and the drag, the focus and the row actions all work with indexes into
 * that array. Actions change no entry themselves: they call the owner back and then say where the
 * cursor goes, so the result shows only when the owner passes new contents.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { LayoutAnimation, Platform, type TextInputKeyPressEvent, type View } from 'react-native';
import { captureException } from '@/base/reports';
import { isNonEmptyString, isNonEmptyStringAfterTrim } from '@/base/text';
import type { Content } from '@/models/content';
import { NativeKeyEvent } from '@/ui/input/TextInput';
import { afterBackspace, moved } from './editableListRules';
import {
  type EditableContents,
  type EditableListOptions,
  EditableListType,
  keyOfContent,
} from './editableListTypes';
import { useRowDrag } from './useRowDrag';
import { useRowFocus } from './useRowFocus';

type Options = EditableContents &
  Pick<
    EditableListOptions,
    'type' | 'onCurrentInputIndexChange' | 'onInputFocus' | 'onDragBegin' | 'onDragEnd'
  >;

/**
 * Drops empty values and reports them once per mounted list. Later entries move up: in `[a, null,
 * b]` the index of `b` is 1, and that is what the owner's callbacks receive.
 */
const useValidEntries = (contents: Options['contents']) => {
  const entries = (contents ?? []).filter((entry): entry is Content => Boolean(entry));
  const hasGaps = entries.length < (contents?.length ?? 0);
  const isReported = useRef(false);
  useEffect(() => {
    if (!hasGaps || isReported.current) return;
    isReported.current = true;
    captureException(new Error('EditableListInput contents have invalid values'), { contents });
  }, [hasGaps, contents]);
  return entries;
};

/** Turns what happens in a row into the owner's callbacks, and into the cursor's next place. */
export const useListEditing = (owner: Options, container: RefObject<View | null>) => {
  const entries = useValidEntries(owner.contents);
  const keys = entries.map(keyOfContent);
  const flagsOf = (entry: Content) => owner.contentClientIdToMetadataMap?.[keyOfContent(entry)] ?? {};
  const { onCurrentInputIndexChange, onInputFocus } = owner;
  const focus = useRowFocus({ keys, container, onCurrentInputIndexChange, onInputFocus });
  const valueAtLastKey = useRef<string | null>(undefined);

  // Shared by a finished drag and by `step`, so the owner gets the same two calls in the same
  // order for both.
  const reorder = (from: number, to: number) => {
    const data = moved(entries, from, to);
    owner.onReorderContents?.({ reorderedContents: data });
    owner.onDragEnd?.({ data, from, to });
  };
  const drag = useRowDrag({
    keys,
    onBegin: () => {
      if (focus.isKeyboardShowing) focus.keepKeyboard();
      owner.onDragBegin?.();
    },
    onEnd: reorder,
  });

  const actionsOf = (entry: Content, idx: number) => ({
    toggle: () => {
      if (owner.type !== EditableListType.SELECTION || !isNonEmptyStringAfterTrim(entry.text)) return;
      owner.onSelectContent?.({ selectedContent: entry, isSelected: !flagsOf(entry).isSelected, idx });
    },
    // The `id` is taken out before the owner gets the edited content.
    type: ({ updatedContent: { id: _, ...editedContent } }: { updatedContent: Content }) =>
      owner.onEditContent?.({ editedContent, idx }),
    submit: () => {
      const isAdded = owner.onAddContent?.({ idx: idx + 1 });
      // Still the entries of this render, without a row that `onAddContent` has just inserted;
      // hence the check of `isAdded`. Otherwise the cursor goes on only to an empty next row, and
      // the input is blurred if there is none.
      const next = entries[idx + 1];
      if (isAdded || (next && !isNonEmptyString(next.text))) focus.moveFocus(idx + 1);
      else focus.inputAt(idx)?.blur();
    },
    pressKey: (event: TextInputKeyPressEvent) => {
      const valueBefore = valueAtLastKey.current;
      valueAtLastKey.current = focus.inputAt(idx)?.getValue();
      // Android tells of a key after its effect on the text, all others before.
      const textBeforeKey = Platform.OS === 'android' ? valueBefore : valueAtLastKey.current;
      // Backspace on "a" must only clear the row. On Android the input may already read "" by
      // then, but the value before was "a", so the row stays; the next backspace finds "" and goes
      // on.
      const wasEmpty = entry.text === undefined || entry.text === null || textBeforeKey === '';
      if (event.nativeEvent.key !== NativeKeyEvent.BACKSPACE || !wasEmpty) return;
      // Or the key would go on to delete a letter in the row that gets the cursor.
      event.preventDefault();
      const rows = entries.map((one) => ({ text: one.text, editable: flagsOf(one).editable }));
      // `target` counts in the list as it is after the deletion. Emptying row 2 leads to row 1;
      // deleting row 0 gives 0 again, the row that moves up, provided it is editable.
      const { deletes, target } = afterBackspace(rows, idx);
      if (deletes) owner.onDeleteContent?.({ deletedContent: entry, idx });
      if (deletes || target !== undefined) focus.moveFocus(target);
    },
    pick: ({ autocompletedContent: picked }: { autocompletedContent: Content }) => {
      const addNew = idx === entries.length - 1;
      // Keeping the entry's own `clientGeneratedUuid` keeps its key, so the picked content fills
      // the same row.
      const autocompletedContent = { ...picked, clientGeneratedUuid: entry.clientGeneratedUuid };
      owner.onAutocompleteContent?.({ autocompletedContent, addNew, idx });
      // After a pick in the last row the cursor is meant for the row behind it, which is not among
      // the entries yet.
      focus.focusOnceDrawn(addNew ? idx + 1 : idx);
    },
    remove: () => {
      owner.onDeleteContent?.({ deletedContent: entry, idx });
      if (idx === focus.currentIdx) focus.moveFocus(undefined);
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    },
    step: (by: number) => {
      // At either end there is no neighbour, and the step is ignored before the owner hears of a
      // drag.
      if (!entries[idx + by]) return;
      owner.onDragBegin?.();
      reorder(idx, idx + by);
    },
  });

  return { entries, flagsOf, focus, drag, actionsOf };
};
