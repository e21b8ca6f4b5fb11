import type { StyleProp, ViewStyle } from 'react-native';
import type { Asked } from '@/domain/orders/actions';
import type { CaseWorkspaceError } from '@/features/prompts/CaseWorkspaceContext';
import type { ISRL } from '@/models/isrl';

export const TITLE_MIN_LENGTH = 15;
export const TITLE_MAX_LENGTH = 120;

export interface ItemOrderProps extends Asked {
  /** The proposed one. */
  title?: string;
  /** The case has a title, but none that can be posted. */
  replacesTitle?: boolean;
  /** What the case is called by now, where a question may be proposed in its place. */
  ownTitle?: string;
  onOrderSuccess?(ordered: { itemIsrl: ISRL }): void;
  /** Failures that the host may be able to repair. */
  onErrors?(failure: { errors: CaseWorkspaceError[] }): void;
  onCancel?(): void;
  analyticsLocation?: string;
  style?: StyleProp<ViewStyle>;
  anonymousFooterStyle?: StyleProp<ViewStyle>;
}
