import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';

export type PullToRefreshProps = Pick<RefreshControlProps, 'refreshing' | 'onRefresh' | 'children' | 'style'>;

/** The `refreshControl` of any list or scroll view. */
export const PullToRefresh = (props: PullToRefreshProps) => (
  <RefreshControl {...props} tintColor={useTheme().colors.primaryIcon} />
);
