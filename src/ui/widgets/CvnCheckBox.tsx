import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from '@/ui/press/CvnPressableOpacity';
import { Tickable } from '@/ui/press/Tickable';
import { useTheme } from '@/ui/theme/useTheme';

interface Props extends Omit<CvnPressableOpacityProps, 'children' | 'onPress' | 'role'> {
  isOn: boolean;
  activeColor?: string;
  inactiveColor?: string;
  /** Rounds the corners; a large value makes a circle. */
  rx?: number;
  onPress?(): void;
}

/** Disabled or without `onPress` it is only a picture: the row around it takes the press and tells the state. */
export const CvnCheckBox = ({ isOn, activeColor, inactiveColor, rx, onPress, ...rest }: Props) => {
  const { blue, primaryIcon } = useTheme().colors;
  const box = (
    <Icon
      type={isOn ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
      color={isOn ? (activeColor ?? blue) : (inactiveColor ?? primaryIcon)}
      rx={rx}
    />
  );
  if (!onPress || rest.disabled) {
    return (
      <CvnPressableOpacity aria-hidden {...rest} disabled>
        {box}
      </CvnPressableOpacity>
    );
  }
  return (
    <Tickable {...rest} isOn={isOn} onPress={onPress}>
      {box}
    </Tickable>
  );
};
