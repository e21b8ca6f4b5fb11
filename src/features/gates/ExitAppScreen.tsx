import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { ExitApp } from './ExitApp';

export const ExitAppScreen = ({ navigation }: { navigation: NavigationProp<ParamListBase> }) => (
  <BackgroundScreen>
    <ExitApp navigation={navigation} />
  </BackgroundScreen>
);
