import type { ComponentType, Ref } from 'react';
import type { ScrollView, ScrollViewProps, StyleProp, ViewStyle } from 'react-native';
import type { Code } from '@/base/enums';
import type { Content } from '@/models/content';
import type { ContentInputProps } from '@/ui/input/ContentInput';
import type { TextClass } from '@/ui/text/textClasses';

export const EditableListType = {
  SELECTION: 'SELECTION',
  UNSELECTABLE_SELECTION: 'UNSELECTABLE_SELECTION',
  ORDERED: 'ORDERED',
  UNORDERED: 'UNORDERED',
} as const;
export type EditableListType = Code<typeof EditableListType>;

export interface EditableListContentMetadata {
  /** May be typed into and swiped away. */
  editable?: boolean;
  isSelected?: boolean;
  draggable?: boolean;
}

/** By `clientGeneratedUuid`. */
export type ContentClientIdToMetadataMap = Readonly<Record<string, EditableListContentMetadata | undefined>>;

export const keyOfContent = (content?: Content) => content?.clientGeneratedUuid ?? '';

export interface RowInputProps extends ContentInputProps {
  onAutocomplete?(args: { autocompletedContent: Content }): void;
}

/** The entries, and what may happen to them. The list changes nothing itself: it shows what it is handed back. */
export interface EditableContents {
  contents?: readonly (Content | null | undefined | false)[];
  contentClientIdToMetadataMap?: ContentClientIdToMetadataMap;
  onSelectContent?(args: { selectedContent: Content; isSelected: boolean; idx: number }): void;
  /** Answers whether an empty entry was inserted. */
  onAddContent?(args: { idx: number }): boolean | undefined;
  onEditContent?(args: { editedContent: Content; idx: number }): void;
  onAutocompleteContent?(args: { autocompletedContent: Content; addNew: boolean; idx: number }): void;
  onDeleteContent?(args: { deletedContent: Content; idx: number }): void;
  onReorderContents?(args: { reorderedContents: Content[] }): void;
}

export interface EditableListOptions extends Omit<ScrollViewProps, 'children'> {
  ref?: Ref<ScrollView>;
  type?: EditableListType;
  onCurrentInputIndexChange?(args: { idx?: number }): void;
  onDragBegin?(): void;
  onDragEnd?(args: { data: Content[]; from: number; to: number }): void;
  /** Once the keyboard shows: how far the row's top is from the list's top and bottom. */
  onInputFocus?(args: { yOffset: { top: number; bottom: number } }): void;
  textType?: TextClass;
  placeholder?: string;
  limitPlaceholderToLastInput?: boolean;
  multiline?: boolean;
  blurOnSubmit?: boolean;
  useShowMoreContentsIndicator?: boolean;
  InputType?: ComponentType<RowInputProps>;
  editableListInputStyle?: StyleProp<ViewStyle>;
}
