import type { StyleProp, ViewStyle } from 'react-native';
import type { NewFinding } from '@/domain/notes/actions';
import type { CaseWorkspaceError } from '@/features/prompts/CaseWorkspaceContext';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';

export const TITLE_MIN_LENGTH = 15;
export const TITLE_MAX_LENGTH = 120;

export interface ItemOrderProps {
  /** The proposed one. */
  title?: string;
  /** The case has a title, but none that can be posted. */
  replacesTitle?: boolean;
  /** The case from which the order starts. */
  itemIsrl?: ISRL | null;
  questionIsrl?: ISRL | null;
  /** Holds the question's findings. It moves into a new case, as do the chat items. */
  noteIsrl?: ISRL | null;
  /** The question's own first, then its synthesis. */
  chatItems?: readonly ChatItem[];
  /** Become members of a new case. */
  collaboratorIsrls?: readonly ISRL[];
  /** Are added to the case's note. */
  initialFindings?: readonly NewFinding[];
  /** An earlier order for the same question. */
  priorOrderIsrl?: ISRL | null;
  /** The question is to be posted as a case of its own. */
  createNewItem?: boolean;
  /** A code of `ITEM_TYPE_ENUM`. */
  createNewItemType?: string;
  onItemCreated?(created: { item: Item }): void;
  onOrderSuccess?(ordered: { itemIsrl: ISRL }): void;
  /** Failures that the host may be able to repair. */
  onErrors?(failure: { errors: CaseWorkspaceError[] }): void;
  onCancel?(): void;
  analyticsLocation?: string;
  style?: StyleProp<ViewStyle>;
  anonymousFooterStyle?: StyleProp<ViewStyle>;
}
