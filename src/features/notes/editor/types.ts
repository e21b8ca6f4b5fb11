import type { Ref, RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { MediaMap } from '@/domain/media/actions';
import type { ISRL } from '@/models/isrl';
import type { CvnSuperimposerHandle } from '@/ui/overlay/CvnSuperimposer';
import type { ToolbarFlags } from './protocol';

interface FindingContent {
  /** In message markup. */
  entityText: string;
  media?: MediaMap | null;
}

/** Stays the same object for the editor's life, so a host may keep it or any of its operations. */
export interface NoteEditorHandle {
  indent(): void;
  dedent(): void;
  undo(): void;
  redo(): void;
  focus(): void;
  blur(): void;
  reload(): void;
  save(): void;
  /** Has the service read what the page has stored, and brings the note in the store up to date. */
  process(): void;
  saveAndProcess(): Promise<void>;
  /** Waits until the note is open; gives the new finding's id. */
  addFinding(finding: FindingContent): Promise<string>;
  editFinding(finding: FindingContent & { nodeId: string }): Promise<void>;
  openImagePicker(): void;
  showToolbar(): void;
  hideToolbar(): void;
}

export interface NoteEditorProps {
  ref?: Ref<NoteEditorHandle>;
  itemIsrl?: ISRL | null;
  /** The case's primary note when absent. */
  noteIsrl?: ISRL | null;
  /** The finding to spotlight. */
  findingId?: string | null;
  spotlightFindingOnly?: boolean;
  /** For a host that has a field of its own for the note's title. */
  hideTitle?: boolean;
  useToolbar?: boolean;
  /** Takes no touches; the handle still works. */
  disabled?: boolean;
  toolbarSuperimposerRef?: RefObject<CvnSuperimposerHandle | null>;
  analyticsLocation?: string;
  onUpdateToolbarFlags?(args: { toolbarFlags?: ToolbarFlags }): void;
  onFinishedLoading?(): void;
  style?: StyleProp<ViewStyle>;
}
