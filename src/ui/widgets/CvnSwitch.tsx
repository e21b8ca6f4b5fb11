import { Platform, Switch, type SwitchProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';

/** The platform's switch in the app's colours. */
export const CvnSwitch = (props: SwitchProps) => {
  const { gray2, blue, white } = useTheme().colors;
  return (
    <Switch
      trackColor={{ false: gray2, true: blue }}
      thumbColor={white}
      // In browsers the thumb has a colour of its own while the switch is on.
      {...(Platform.OS === 'web' && { activeThumbColor: white })}
      {...props}
    />
  );
};
