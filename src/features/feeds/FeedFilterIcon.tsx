/*
 * Draws the filter icon and keeps only whether its dialog is open. Props that are not the icon's
 * own go to `FeedFiltersModal` unchanged, so the filters and their updates pass between the caller
 * and the dialog without being stored here.
 */
import { useState } from 'react';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_FILTER_ICON } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { FeedFiltersModal, type FeedFiltersModalProps } from './FeedFiltersModal';

interface Props extends FeedFiltersModalProps, Pick<CvnPressableProps, 'onPress' | 'style' | 'testID'> {
  iconSize?: number;
  iconColor?: string;
  analyticsLocation?: string;
}

/** Opens the choice of filters. */
export const FeedFilterIcon = ({
  iconSize = 16,
  iconColor,
  analyticsLocation: source = 'FeedFilterIcon_Generic',
  onPress,
  onDismiss,
  style,
  testID,
  ...modal
}: Props) => {
  const { primaryText } = useTheme().colors;
  // The dialog is mounted only while this is true. Each opening therefore starts from the caller's
  // current filters; a dialog that stayed mounted would keep its earlier draft.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <CvnPressableOpacity
        aria-label={t('feed_filter')}
        aria-haspopup="dialog"
        hitSlop={EXTRA_LARGE_HIT_SLOP}
        testID={testID}
        style={style}
        onPress={(event) => {
          // The dialog is asked for first, so an error in the caller's handler would cost the
          // tracking but not the opening.
          setIsOpen(true);
          onPress?.(event);
          track(FEED_FILTER_ICON, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
        }}
      >
        <Icon type={IconType.FILTER} iconSize={iconSize} color={iconColor ?? primaryText} />
      </CvnPressableOpacity>
      {isOpen && (
        <FeedFiltersModal
          {...modal}
          onDismiss={() => {
            // `onDismiss` is taken out of the passed props so that the dialog is closed here
            // before the caller hears of it. By then the dialog has already reported the choice
            // through `onUpdate`.
            setIsOpen(false);
            onDismiss?.();
          }}
        />
      )}
    </>
  );
};
