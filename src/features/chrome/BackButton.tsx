/*
 * Draws the pressable icon that leads out of a screen: a cross labelled as "close" for a modal, a
 * left chevron labelled as "back" otherwise. It knows nothing of navigation and hands the press to
 * its caller, who decides what leaving means.
 */
import { t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import {
  NAV_ICON_BACK_SIZE,
  NAV_ICON_CLOSE_SIZE,
  NAV_ICON_CLOSE_STROKE_WIDTH,
  NAV_ICON_STROKE_WIDTH,
} from './headerSizes';

interface Props {
  /**
   * Left out, it counts as false and gives the chevron.
   */
  isModal?: boolean;
  color: string;
  onPress(): void;
}

export const BackButton = ({ isModal, color, onPress }: Props) => (
  <CvnPressableOpacity
    testID={TestId.BACK}
    aria-label={t(isModal ? 'close' : 'back')}
    hitSlop={EXTRA_LARGE_HIT_SLOP}
    onPress={onPress}
  >
    {isModal ? (
      <Icon
        type={IconType.CLOSE}
        iconSize={NAV_ICON_CLOSE_SIZE}
        strokeWidth={NAV_ICON_CLOSE_STROKE_WIDTH}
        color={color}
      />
    ) : (
      <Icon
        type={IconType.CHEVRON_LEFT}
        iconSize={NAV_ICON_BACK_SIZE}
        strokeWidth={NAV_ICON_STROKE_WIDTH}
        color={color}
      />
    )}
  </CvnPressableOpacity>
);
