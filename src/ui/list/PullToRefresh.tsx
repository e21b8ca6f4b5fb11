import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';
import { withPictures } from '@/ui/widgets/pictureRetry';

export type PullToRefreshProps = Pick<
  RefreshControlProps,
  'refreshing' | 'onRefresh' | 'children' | 'style'
> & {
  /** Moves the button that browsers show, where it would cover something. */
  buttonStyle?: RefreshControlProps['style'];
};

/** The `refreshControl` of any list or scroll view. */
export const PullToRefresh = ({ buttonStyle: _, onRefresh, ...props }: PullToRefreshProps) => (
  <RefreshControl {...props} onRefresh={withPictures(onRefresh)} tintColor={useTheme().colors.primaryIcon} />
);
