/*
 * Puts the settings menu behind one glyph in the header, in one of two ways. With a single pane a
 * press toggles the navigator's drawer; with two panes the settings open in a tooltip hanging from
 * the glyph. Both ways share the same glyph and button props, and a navigator without a drawer
 * gets no button at all.
 */
import { NavigationContext } from '@react-navigation/native';
import { Suspense, useContext, useRef, useState } from 'react';
import { View } from 'react-native';
import { hasTwoPanes } from '@/base/device/panes';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { useInsets } from '@/ui/hooks/useInsets';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { lazyPart } from '@/ui/section/lazyPart';
import { ScrollArea } from '@/ui/section/ScrollArea';
import { TestId } from '@/ui/testId';
import { CvnTooltip, type CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { TooltipAlignment, TooltipPosition } from '@/ui/tooltip/placement';
import { NAV_ICON_STROKE_WIDTH } from './headerSizes';

const MENU_WIDTH = 340;

/**
 * The dynamic import keeps the settings apart from this module's own code. Until they have
 * arrived, the Suspense in the tooltip draws nothing.
 */
const Settings = lazyPart(async () => (await import('@/features/menu/Settings')).Settings);

const Glyph = ({ color }: { color: string }) => (
  <Icon type={IconType.MENU} iconSize={20} strokeWidth={NAV_ICON_STROKE_WIDTH} color={color} />
);

/**
 * Shared by the drawer's button and the tooltip's, so test id, label and touch area stay the same
 * in both layouts.
 */
const button = {
  testID: TestId.NAV_SIDEBAR,
  'aria-label': t('tab_settings_title'),
  hitSlop: EXTRA_LARGE_HIT_SLOP,
};

/** Beside another pane, the menu hangs from its button: the side from which it would come is far away. */
const HangingMenu = ({ color }: { color: string }) => {
  // Lets a tapped menu item close the tooltip, which doesn't close by itself on taps in its
  // content.
  const tooltip = useRef<CvnTooltipHandle>(null);
  const glyph = useRef<View>(null);
  // Stays 0 until the first layout has been measured; for that moment the menu's height limit
  // leaves out the glyph.
  const [glyphBottom, setGlyphBottom] = useState(0);
  const windowHeight = useWindowHeight();
  const insets = useInsets();
  // Window coordinates are needed here, since the limit below is taken from the window's height. A
  // glyph at y 20 with height 20 gives 40.
  const measure = () => glyph.current?.measureInWindow((_x, y, _width, height) => setGlyphBottom(y + height));
  // What is left below the glyph: a window of 800, a glyph ending at 40 and a bottom inset of 34
  // leave 726, less the standard spacing. Longer settings scroll within it.
  const maxHeight = windowHeight - glyphBottom - insets.bottom - spacingScale.standard;

  return (
    <CvnTooltip
      ref={tooltip}
      position={TooltipPosition.BOTTOM}
      alignment={TooltipAlignment.END}
      showArrow={false}
      dismissOnContentTap={false}
      pressableCompProps={button}
      tooltipViewContentContainerStyle={{ padding: 0 }}
      comp={
        <ScrollArea
          style={{ maxHeight, width: MENU_WIDTH, maxWidth: '100%' }}
          contentContainerStyle={{ padding: spacingScale.standard }}
        >
          <Suspense fallback={null}>
            <Settings analyticsLocation="sidebar" onMenuItemTappedCallback={() => tooltip.current?.hide()} />
          </Suspense>
        </ScrollArea>
      }
    >
      <View ref={glyph} onLayout={measure}>
        <Glyph color={color} />
      </View>
    </CvnTooltip>
  );
};

export const HeaderMenu = ({ color }: { color: string }) => {
  // It stands above the tabs, also while something is open beside them. The right pane and the dialogs have none.
  const navigation = useContext(NavigationContext) as { toggleDrawer?(): void } | undefined;
  // Comes before the question of panes, so the hanging menu too appears just where a drawer
  // exists, though it never opens one.
  if (!navigation?.toggleDrawer) return null;
  if (hasTwoPanes()) return <HangingMenu color={color} />;
  return (
    <CvnPressableOpacity {...button} onPress={navigation.toggleDrawer}>
      <Glyph color={color} />
    </CvnPressableOpacity>
  );
};
