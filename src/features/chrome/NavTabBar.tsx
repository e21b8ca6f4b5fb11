/*
 * Draws the bar at the bottom of the tab navigator: the action bar on top, the tab buttons below
 * it and, behind a flag, tips floating above. The params of the route in view decide whether the
 * bar is whole, minimized or hidden. When minimized, the tab buttons go and the bar becomes one
 * button that brings everything back. Its measured height goes to NavContext, from which the tips
 * take it again to know how far to slide.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { CommonActions } from '@react-navigation/native';
import { type RefObject, Suspense, useContext, useRef } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { hasUnread, MAIN_INBOX_FEED_NAME } from '@/domain/feeds/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { NavContext } from '@/navigation/NavContext';
import { CvnNavEmitEvent, CvnRouteParam } from '@/navigation/params';
import type { AppState } from '@/runtime/store/state';
import { useInsets } from '@/ui/hooks/useInsets';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { lazyPart } from '@/ui/section/lazyPart';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { TooltipPosition } from '@/ui/tooltip/placement';
import { ActionBar } from './ActionBar';
import { HeaderVisibility } from './headerProps';
import { TabButton } from './TabButton';
import { TabBarVisibility } from './tabBarVisibility';
import { tabSpecs } from './tabs';
import { useBarVisibility } from './useBarVisibility';
import { PrivacyHint, usePrivacyHint } from './usePrivacyHint';

type Props = Pick<BottomTabBarProps, 'state' | 'navigation'>;

/**
 * The tips load apart from the bar, which is drawn without waiting for them.
 */
const TabBarTips = lazyPart(async () => (await import('./TabBarTips')).TabBarTips);

/**
 * Defined outside the component, so useSelector gets the same function at each render.
 */
const hasUnreadInbox = (state: AppState) => hasUnread(state, { feedName: MAIN_INBOX_FEED_NAME });

const TabButtons = ({ state, navigation }: Props) => {
  const { APP_CONSUMER } = useFeatureFlags();
  const hasNews = useSelector(hasUnreadInbox);
  const styles = useStyles(getStyles);
  // Compared by key, not by name or index, because the key is also what the events below are aimed
  // at.
  const inView = state.routes[state.index]?.key;
  // Keeps the navigator's order and drops routes without a spec, as well as those for
  // professionals when APP_CONSUMER is set. Seven routes can thus become five buttons, or three.
  const buttons = state.routes.flatMap((route) => {
    const tab = tabSpecs[route.name];
    return tab && !(tab.forProfessionalsOnly && APP_CONSUMER) ? [{ route, tab }] : [];
  });

  // The event goes out before the navigation so that the page can prevent it, or react to a press
  // on its own tab.
  const open = ({ key, name, params }: (typeof state.routes)[number]) => {
    const { defaultPrevented } = navigation.emit({
      type: CvnNavEmitEvent.TAB_PRESS,
      target: key,
      canPreventDefault: true,
    });
    // A press on the tab in view ends with the event; there is nowhere to go. Other tabs open with
    // the params they already had.
    if (key !== inView && !defaultPrevented) navigation.dispatch(CommonActions.navigate(name, params));
  };

  return (
    <View
      role="tablist"
      style={[
        styles.buttons,
        buttons.length <= 3 && styles.inset,
        buttons.length <= 2 && styles.evenlySpaced,
      ]}
    >
      {buttons.map(({ route, tab }) => (
        <TabButton
          key={route.key}
          tab={tab}
          isInView={route.key === inView}
          hasDot={route.name === 'InboxTab' && hasNews}
          onPress={() => open(route)}
          onLongPress={() => navigation.emit({ type: CvnNavEmitEvent.TAB_LONG_PRESS, target: route.key })}
        />
      ))}
    </View>
  );
};

/**
 * The wish lives in a route's params, so each tab keeps its own: minimizing the bar on one leaves
 * the others as they were.
 */
const useTabBarVisibility = (params: Record<string, unknown>, bar: RefObject<View | null>) =>
  useBarVisibility<TabBarVisibility>(
    {
      wanted: params[CvnRouteParam.TAB_BAR_VISIBILITY] as TabBarVisibility | undefined,
      isFixed: Boolean(params[CvnRouteParam.TAB_BAR_VISIBILITY_CHANGE_DISABLED]),
    },
    TabBarVisibility.DEFAULT,
    { edge: 'bottom', bar, jumpsWithoutWish: true },
  );

/** The bar below the tabs: what can be started, and where one can go. */
export const NavTabBar = ({ state, navigation }: Props) => {
  // The route in view. Its params rule the bar, and its name goes to the actions, the tips and the
  // privacy hint.
  const route = state.routes[state.index] as (typeof state.routes)[number];
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const bars = useContext(NavContext);
  const { TAB_BAR_SHOW_CAROUSEL } = useFeatureFlags();
  const bar = useRef<View>(null);
  // A route that was never given params has undefined here; the empty object then means no wish
  // and nothing fixed.
  const visibility = useTabBarVisibility((route.params ?? {}) as Record<string, unknown>, bar);
  const isCompact = visibility === TabBarVisibility.MINIMIZED;
  // The hint learns whether the bar is whole, so that it can depend on it; the tooltip around the
  // action bar is steered through the returned ref.
  const { tooltip, dismiss } = usePrivacyHint(visibility === TabBarVisibility.DEFAULT, route.name);

  // Reports changes alone, since each update of the context renders this bar again. The tips are
  // positioned absolutely and add nothing to the height.
  const reportHeight = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    if (bars && bars.tabBarDetails.height !== height)
      bars.setTabBarDetails({ ...bars.tabBarDetails, height });
  };

  // Undoes both wishes in one step, so header and tab bar return together, and then tells the
  // pages. The source aims the params at the route in view; without it the action would not be
  // tied to that route.
  const comeBack = () => {
    navigation.dispatch({
      ...CommonActions.setParams({
        [CvnRouteParam.TAB_BAR_VISIBILITY]: TabBarVisibility.DEFAULT,
        [CvnRouteParam.HEADER_VISIBILITY]: HeaderVisibility.DEFAULT,
      }),
      source: route.key,
    });
    // The pages' own event, which the library's types do not know.
    (navigation.emit as (event: { type: string }) => void)({ type: CvnNavEmitEvent.UNHIDE_NAV });
  };

  // The outer view stays even when the bar is hidden, so that its ref remains valid and the lost
  // height is reported. Press handler and label are set just for the minimized bar: around the
  // whole one they would make a button that holds other buttons.
  return (
    <View ref={bar} onLayout={reportHeight}>
      {TAB_BAR_SHOW_CAROUSEL && (
        <Suspense fallback={null}>
          <TabBarTips route={route} visibility={visibility} barHeight={bars?.tabBarDetails.height ?? 0} />
        </Suspense>
      )}
      {visibility !== TabBarVisibility.HIDDEN && (
        <CvnPressableWithoutFeedback
          onPress={isCompact ? comeBack : undefined}
          aria-label={isCompact ? t('show_navigation') : undefined}
          style={[styles.bar, { paddingBottom: bottom }]}
        >
          <CvnTooltip
            ref={tooltip}
            disableDefaultPressable
            position={TooltipPosition.TOP}
            useOverlay={false}
            dismissOnContentTap={false}
            comp={<PrivacyHint onClose={dismiss} />}
          >
            <ActionBar tabName={route.name} isCompact={isCompact} />
          </CvnTooltip>
          {!isCompact && <TabButtons state={state} navigation={navigation} />}
        </CvnPressableWithoutFeedback>
      )}
    </View>
  );
};

/**
 * The two styles for few buttons add up: four or more reach the edges, three are inset, and two or
 * fewer are inset and spread evenly, since evenlySpaced comes later and overrides justifyContent.
 */
const getStyles = ({ colors }: Theme) => ({
  bar: {
    borderTopWidth: 1,
    borderTopColor: colors.divider,
    backgroundColor: colors.primaryBackground,
    // Goes on below the window, for the moment in which the bar glides in or out.
    boxShadow: `0px 40px 0px ${colors.primaryBackground}, 0px 80px 0px ${colors.primaryBackground}`,
    paddingTop: spacingScale[2],
    paddingHorizontal: spacingScale[4],
  },
  buttons: { flexDirection: 'row' as const, justifyContent: 'space-between' as const, paddingVertical: 2 },
  inset: { paddingHorizontal: spacingScale[7] },
  evenlySpaced: { justifyContent: 'space-around' as const },
});
