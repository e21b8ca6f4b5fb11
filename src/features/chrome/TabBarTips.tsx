/*
 * Shows a carousel of tips above the tab bar: one for each tab bar action and one about giving
 * Impact. Whether the tips are there depends on the tab and on a wish in its params; where they
 * stand depends on the bar's visibility. When the bar is minimized they slide down behind it and
 * stay mounted, and when it is hidden they are not rendered.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TAB_BAR_ACTION_GIFT } from '@/base/analyticsEvents';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS } from '@/features/composer/contentTypeIcons';
import { TipCarousel, type TipCarouselItem } from '@/features/composer/TipCarousel';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CvnRouteParam } from '@/navigation/params';
import { IconType } from '@/ui/icons/Icon';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { outOfReach, staysWhileItGlides } from '@/ui/motion/webStyles';
import { type ActionType, analyticsSource, runTabBarAction, tabBarActions } from './tabBarActions';
import { TabBarVisibility } from './tabBarVisibility';

interface TabRoute {
  key: string;
  name: string;
  params?: object;
}

const TABS_WITH_TIPS = ['InboxTab', 'HomeTab'];
const GAP = spacingScale.small;

/**
 * Made anew at each render, so a changed flag or tab reaches availability and press handlers at
 * once. The actions keep the order of tabBarActions, and the gift comes last.
 */
const itemsFor = (flags: FeatureFlags, tabName: string): TipCarouselItem[] => [
  ...(Object.keys(tabBarActions) as ActionType[]).map((type) => ({
    iconType: CHAT_ITEM_CONTENT_TYPE_TO_ICON_SPECS[type].type,
    title: t(tabBarActions[type].title),
    body: t(tabBarActions[type].body),
    disabled: !tabBarActions[type].isAvailable(flags),
    onPress: () => runTabBarAction(type, flags, tabName),
  })),
  {
    iconType: IconType.GIFT,
    title: t('suggested_tip_give_impact_title'),
    body: t('suggested_tip_give_impact_body_with_break'),
    disabled: true,
    // This tip just records the press; it starts nothing.
    onPress: () => track(TAB_BAR_ACTION_GIFT, ANALYTICS_ACTION_EVENTS.CLICKED, analyticsSource(tabName)),
  },
];

/** A page's wish counts from the moment it is made; a tab that comes into view starts with its own default. */
const useIsToggled = ({ key, name, params }: TabRoute) => {
  // Undefined means that the page has no wish, which is different from false, a wish for no tips.
  const wish = (params as Record<string, boolean | undefined> | undefined)?.[
    CvnRouteParam.TAB_BAR_CAROUSEL_TOGGLED
  ];
  const usual = TABS_WITH_TIPS.includes(name);
  // Remembers for which tab and wish the answer was found. Just at the first render does a wish
  // that is already there count.
  const [held, setHeld] = useState({ key, wish, isToggled: wish ?? usual });
  // The key must be checked first. Say InboxTab wished false and the user goes to HomeTab and
  // back: the key differs, so the tips are shown again, and the old wish is stored as seen. Were
  // the wish compared first, it would hide them. Setting state while rendering makes React start
  // over at once, so the old tab's answer isn't painted.
  if (held.key !== key) setHeld({ key, wish, isToggled: usual });
  else if (held.wish !== wish) setHeld({ key, wish, isToggled: wish ?? usual });
  return held.isToggled;
};

interface Props {
  route: TabRoute;
  visibility: TabBarVisibility;
  /**
   * Zero until the bar has been measured.
   */
  barHeight: number;
}

/** Floats above the tab bar, and goes down behind it when the bar becomes small. */
export const TabBarTips = ({ route, visibility, barHeight }: Props) => {
  const flags = useFeatureFlags();
  const isToggled = useIsToggled(route);
  // Zero means not measured yet. The tips stay transparent until then, because their way down
  // can't be worked out without it.
  const [height, setHeight] = useState(0);
  const isDown = visibility !== TabBarVisibility.DEFAULT;
  // 0 is up and 1 is down. It starts where the bar already is, so tips that appear above a
  // minimized bar don't slide first. The ref keeps the same value for all later renders.
  const progress = useRef(new Animated.Value(isDown ? 1 : 0)).current;

  useEffect(() => {
    const slide = Animated.timing(progress, {
      toValue: isDown ? 1 : 0,
      duration: motionDuration(DEFAULT_TRANSITION_ANIMATION_DURATION),
      useNativeDriver: NATIVE_DRIVER,
    });
    slide.start();
    // Stops a slide that is still under way when the bar changes again; the next one goes on from
    // where the tips are.
    return () => slide.stop();
  }, [isDown, progress]);

  // Stands after all hooks, which must run in the same order at each render.
  if (!isToggled || visibility === TabBarVisibility.HIDDEN) return null;
  // The way down is the bar, the tips' own height and the gap. With a bar of 80 and tips of 60
  // that is 140 plus GAP, which puts the tips' top edge level with the bar's bottom edge.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [0, barHeight + height + GAP] });
  return (
    <Animated.View
      onLayout={({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}
      style={[
        styles.tips,
        { opacity: height ? 1 : 0, transform: [{ translateY }] },
        staysWhileItGlides,
        isDown && outOfReach,
      ]}
    >
      <TipCarousel items={itemsFor(flags, route.name)} />
    </Animated.View>
  );
};

/**
 * A bottom of 100% sets the tips on the upper edge of the bar's outer view. Their margin is the
 * same GAP that the slide adds, so the two must change together.
 */
const styles = StyleSheet.create({
  tips: { position: 'absolute', left: 0, right: 0, bottom: '100%', marginBottom: GAP },
});
