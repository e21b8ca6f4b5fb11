/*
 * Links a page's scrolling to the bars around it by way of the page's route parameters. Scrolling
 * down writes the hidden forms and scrolling up the default ones, while an event from the
 * navigation sets the scroll state back. The page has to pass the returned onScroll to its list.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { CvnNavEmitEvent, CvnRouteParam } from '@/navigation/params';
import { HeaderVisibility } from './headerProps';
import { TabBarVisibility } from './tabBarVisibility';
import { BARS_ROOM, useToggleOnScroll } from './useToggleOnScroll';

interface Options {
  /** The page's own. */
  navigation: NavigationProp<ParamListBase>;
  /**
   * When false, its parameter is left out of setParams, which merges, so an earlier value stays.
   */
  useOnHeader?: boolean;
  useOnTabBar?: boolean;
}

type Listen = (event: string, listener: () => void) => () => void;

/** Takes header and tab bar out of the way while the page is scrolled down. */
export const useToggleNavOnScroll = ({ navigation, useOnHeader = true, useOnTabBar = true }: Options) => {
  const toggleFn = useCallback(
    ({ toggled }: { toggled: boolean }) =>
      navigation.setParams({
        ...(useOnTabBar && {
          [CvnRouteParam.TAB_BAR_VISIBILITY]: TabBarVisibility[toggled ? 'DEFAULT' : 'MINIMIZED'],
        }),
        ...(useOnHeader && {
          [CvnRouteParam.HEADER_VISIBILITY]: HeaderVisibility[toggled ? 'DEFAULT' : 'HIDDEN'],
        }),
      }),
    [navigation, useOnHeader, useOnTabBar],
  );
  const toggle = useToggleOnScroll({ toggleFn, roomGained: BARS_ROOM });
  // Taken out because toggle is a new object after each turn, and the effect would otherwise
  // subscribe anew each time.
  const { setIsToggled } = toggle;

  // The bar has written the parameters already.
  useEffect(
    () => (navigation.addListener as unknown as Listen)(CvnNavEmitEvent.UNHIDE_NAV, () => setIsToggled(true)),
    [navigation, setIsToggled],
  );
  return toggle;
};
