/*
 * Offers the same overview in two settings, as a screen of its own and as a page of the tabs,
 * where the analytics location is written after the spread props so that it wins.
 */
import { useFocusEffect } from '@react-navigation/native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CME_SCREEN } from '@/base/analyticsEvents';
import { TabView } from '@/features/chrome/TabView';
import { useTabPage } from '@/features/feeds/useTabPage';
import { getDetailPanel } from '@/runtime/progress/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { CmeOverview } from './CmeOverview';

export const CmeScreen = () => {
  // useFocusEffect runs again when its callback changes, so the callback has to be stable for a
  // view to count once per focus.
  useFocusEffect(useStableCallback(() => track(CME_SCREEN, ANALYTICS_ACTION_EVENTS.VIEWED)));
  return (
    <BackgroundScreen panel={getDetailPanel()}>
      <CmeOverview />
    </BackgroundScreen>
  );
};

export const TabCmeScreen = () => (
  <TabView>
    <CmeOverview {...useTabPage()} analyticsLocation="TabCmeScreen" />
  </TabView>
);
