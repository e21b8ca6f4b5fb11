/*
 * Assembles a screen's header from its props: a way back on the left, a title in the middle, photo
 * and menu on the right, each of which can be replaced or left out. Route params can ask for the
 * header to be hidden; it then gives up its height and glides out upwards. Its measured height
 * goes to NavContext for others to use. The code environment decides the background's tint and,
 * with it, the default text color.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, type RefObject, useContext, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { NavContext } from '@/navigation/NavContext';
import { CvnRouteParam } from '@/navigation/params';
import { codeEnvironment } from '@/runtime/appInfo/persistedSelectors';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { outOfReach, staysWhileItGlides } from '@/ui/motion/webStyles';
import type { ColorName } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';
import { BackButton } from './BackButton';
import { BrandTitle } from './BrandTitle';
import { HeaderBar } from './HeaderBar';
import { HeaderMenu } from './HeaderMenu';
import { HeaderPhoto } from './HeaderPhoto';
import { HeaderVisibility, type NavHeaderProps } from './headerProps';
import { PlainTitle } from './PlainTitle';
import { useBarVisibility } from './useBarVisibility';

/** Tells on every screen that the app runs code that isn't meant for everybody. */
const environmentColors = new Map<string | null | undefined, ColorName>([
  ['temp', 'red'],
  ['dev', 'orange'],
  ['staging', 'yellow'],
  ['beta', 'green'],
]);

/**
 * A slot may be a ready node or a function that makes one. The function is simply called, not
 * mounted as a component, so hooks inside it would run as the header's own.
 */
const draw = (slot: NavHeaderProps['customLeft']): ReactNode => (typeof slot === 'function' ? slot() : slot);

const WayBack = ({ isModal, color }: { isModal?: boolean; color: string }) => {
  const { goBack } = useNavigation();
  return (
    <BackButton
      isModal={isModal}
      color={color}
      onPress={() => {
        // The keyboard goes first, while the screen that opened it is still there.
        Keyboard.dismiss();
        goBack();
      }}
    />
  );
};

/**
 * Decides whether the header is out of the way. A screen that starts HIDDEN still shows its
 * header; once the visibility has gone to DEFAULT and back to HIDDEN, it collapses. One that
 * starts with DEFAULT collapses at the first HIDDEN.
 */
const useIsCollapsed = (route: NavHeaderProps['route'], bar: RefObject<View | null>) => {
  const params = route?.params as Record<string, unknown> | undefined;
  const wish = {
    wanted: params?.[CvnRouteParam.HEADER_VISIBILITY] as HeaderVisibility | undefined,
    isFixed: Boolean(params?.[CvnRouteParam.HEADER_VISIBILITY_CHANGE_DISABLED]),
  };
  const visibility = useBarVisibility(wish, HeaderVisibility.DEFAULT, { edge: 'top', bar });
  // A header that comes with its screen is always seen: only a later change takes it away.
  const [first] = useState(visibility);
  // Goes from false to true once and never back, so after the first change HIDDEN counts whenever
  // it comes.
  const [hasChanged, setHasChanged] = useState(false);
  // Set while rendering, not in an effect: React renders again at once, before anything is painted
  // with the old answer. The check on hasChanged keeps this from looping.
  if (!hasChanged && visibility !== first) setHasChanged(true);
  return hasChanged && visibility === HeaderVisibility.HIDDEN;
};

export const NavHeader = (given: NavHeaderProps) => {
  // The given props are spread last and win, even when undefined: showLeft={undefined} hides the
  // left side, whereas leaving it out shows it.
  const props = { hideMenu: false, showLeft: true, showRight: true, showTitle: true, ...given };
  const { route, title, showLeft, showRight, showTitle, isModal } = props;
  const { colors } = useTheme();
  const bars = useContext(NavContext);
  // An environment that isn't in the map, or null, gives no tint, and the bar keeps the theme's
  // usual background and text colors. With 'dev' the bar is orange and its text black, unless the
  // props name a color.
  const tint = environmentColors.get(useSelector(codeEnvironment));
  const bar = useRef<View>(null);
  const isCollapsed = useIsCollapsed(route, bar);
  // A tint is as bright in the dark.
  const color = props.defaultTextAndIconColor ?? colors[tint ? 'black' : 'primaryText'];
  // The brand stands in for a missing title, but just where there is no left side and no modal.
  // With a way back and no title, the plain title stays empty.
  const isBrand = !title && !showLeft && !isModal;

  // Comparing first spares the context an update when the layout ran again at the same height. The
  // spread keeps the other header details. A collapsed header reports 0, and without a context
  // nothing is reported.
  const reportHeight = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    if (bars && bars.headerDetails.height !== height)
      bars.setHeaderDetails({ ...bars.headerDetails, height });
  };

  // A custom title wins over the brand, and the brand over the plain title.
  const drawTitle = () => {
    if (props.customTitle) return draw(props.customTitle);
    if (isBrand) return <BrandTitle color={color} />;
    return <PlainTitle title={title} superscript={props.titleSuperscript} color={color} />;
  };

  return (
    <View ref={bar} onLayout={reportHeight} style={isCollapsed && styles.noHeight}>
      <HeaderBar
        aria-hidden={isCollapsed}
        style={[
          { backgroundColor: colors[tint ?? 'primaryBackground'] },
          isCollapsed && [styles.above, outOfReach],
          staysWhileItGlides,
          props.style,
        ]}
        left={
          showLeft &&
          (props.customLeft ? draw(props.customLeft) : <WayBack isModal={isModal} color={color} />)
        }
        title={showTitle && drawTitle()}
        right={
          showRight &&
          (props.customRight ? (
            draw(props.customRight)
          ) : (
            <>
              {!isModal && <HeaderPhoto />}
              {!props.hideMenu && <HeaderMenu color={color} />}
            </>
          ))
        }
      />
    </View>
  );
};

/**
 * The two work together: the outer view shrinks to nothing so that the page can use the room,
 * while the bar, tied to that view's bottom edge, keeps its full height just above it.
 */
const styles = StyleSheet.create({
  noHeight: { height: 0 },
  above: { position: 'absolute', bottom: 0, left: 0, right: 0 },
});
