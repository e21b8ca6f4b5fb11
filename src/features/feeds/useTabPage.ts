import {
  type NavigationProp,
  type ParamListBase,
  useNavigation,
  useScrollToTop,
} from '@react-navigation/native';
import { type RefObject, useEffect, useRef } from 'react';
import { useToggleNavOnScroll } from '@/features/chrome/useToggleNavOnScroll';
import { CvnRouteParam } from '@/navigation/params';
import { MainNavigationService } from '@/navigation/service';
import type { FeedListHandle } from './FeedView';

/** What every tab with a list shares: bars that make room while it scrolls, and its button that leads to the top. */
export const useTabPage = <List = FeedListHandle>() => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const ref = useRef<List>(null);
  useScrollToTop(ref as RefObject<null>);
  const { onScroll } = useToggleNavOnScroll({ navigation });
  return { ref, onScroll };
};

/** Keeps the tips above the tab bar folded, for as long as a card of the page stands in their place. */
export const useFoldedTips = (isFolded: boolean) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  useEffect(() => {
    if (!isFolded) return;
    navigation.setParams({ [CvnRouteParam.TAB_BAR_CAROUSEL_TOGGLED]: false });
    return () => {
      // After a logout there is no route left to tell.
      if (MainNavigationService.hasRouteWithName('HomeTabNavScreen')) {
        navigation.setParams({ [CvnRouteParam.TAB_BAR_CAROUSEL_TOGGLED]: undefined });
      }
    };
  }, [isFolded, navigation]);
};
