import { type NavigationProp, type ParamListBase, useScrollToTop } from '@react-navigation/native';
import { useRef } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { t } from '@/base/strings';
import { TabView, TabViewTitle } from '@/features/chrome/TabView';
import { useToggleNavOnScroll } from '@/features/chrome/useToggleNavOnScroll';
import { ImpactLeaderboard } from './ImpactLeaderboard';

export const TabImpactScreen = ({ navigation }: { navigation: NavigationProp<ParamListBase> }) => {
  const list = useRef<ScrollView>(null);
  const { onScroll } = useToggleNavOnScroll({ navigation });
  useScrollToTop(list);

  return (
    <TabView>
      <ImpactLeaderboard
        ref={list}
        headerComp={<TabViewTitle text={t('my_impact')} />}
        onScroll={onScroll}
        analyticsLocation="TabImpactScreen"
        contentContainerStyle={styles.content}
      />
    </TabView>
  );
};

const styles = StyleSheet.create({ content: { paddingVertical: DEFAULT_SCREEN_PADDING_VERTICAL } });
