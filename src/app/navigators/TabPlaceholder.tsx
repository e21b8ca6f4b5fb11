import { useRoute } from '@react-navigation/native';
import { TabScrollView } from '@/features/chrome/TabView';
import { screenName } from './screenName';

/** Stands where the page of a tab is still to come. */
export const TabPlaceholder = () => <TabScrollView title={screenName(useRoute().name)} />;
