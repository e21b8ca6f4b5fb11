import { useNavigation } from '@react-navigation/native';
import { type ReactNode, type RefObject, useContext, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { NavContext } from '@/navigation/NavContext';
import { CvnRouteParam } from '@/navigation/params';
import { codeEnvironment } from '@/runtime/appInfo/persistedSelectors';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { outOfReach, staysWhileItGlides } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import type { ColorName, Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { HeaderMenu } from './HeaderMenu';
import { HeaderPhoto } from './HeaderPhoto';
import { BrandTitle, PlainTitle } from './HeaderTitle';
import { HeaderVisibility, type NavHeaderProps } from './headerProps';
import {
  NAV_DEFAULT_INNER_MIN_HEIGHT,
  NAV_ICON_BACK_SIZE,
  NAV_ICON_CLOSE_SIZE,
  NAV_ICON_CLOSE_STROKE_WIDTH,
  NAV_ICON_STROKE_WIDTH,
  NAV_USER_IMAGE_SIZE,
} from './headerSizes';
import { useBarVisibility } from './useBarVisibility';

/** Tells on every screen that the app runs code that isn't meant for everybody. */
const environmentColors = new Map<string | null | undefined, ColorName>([
  ['temp', 'red'],
  ['dev', 'orange'],
  ['staging', 'yellow'],
  ['beta', 'green'],
]);

const draw = (slot: NavHeaderProps['customLeft']): ReactNode => (typeof slot === 'function' ? slot() : slot);

const BackButton = ({ isModal, color }: { isModal?: boolean; color: string }) => {
  const { goBack } = useNavigation();
  return (
    <CvnPressableOpacity
      testID={TestId.BACK}
      aria-label={t(isModal ? 'close' : 'back')}
      hitSlop={EXTRA_LARGE_HIT_SLOP}
      onPress={() => {
        Keyboard.dismiss();
        goBack();
      }}
    >
      {isModal ? (
        <Icon
          type={IconType.CLOSE}
          iconSize={NAV_ICON_CLOSE_SIZE}
          strokeWidth={NAV_ICON_CLOSE_STROKE_WIDTH}
          color={color}
        />
      ) : (
        <Icon
          type={IconType.CHEVRON_LEFT}
          iconSize={NAV_ICON_BACK_SIZE}
          strokeWidth={NAV_ICON_STROKE_WIDTH}
          color={color}
        />
      )}
    </CvnPressableOpacity>
  );
};

const useIsCollapsed = (route: NavHeaderProps['route'], bar: RefObject<View | null>) => {
  const params = route?.params as Record<string, unknown> | undefined;
  const wish = {
    wanted: params?.[CvnRouteParam.HEADER_VISIBILITY] as HeaderVisibility | undefined,
    isFixed: Boolean(params?.[CvnRouteParam.HEADER_VISIBILITY_CHANGE_DISABLED]),
  };
  const visibility = useBarVisibility(wish, HeaderVisibility.DEFAULT, { edge: 'top', bar });
  // A header that comes with its screen is always seen: only a later change takes it away.
  const [first] = useState(visibility);
  const [hasChanged, setHasChanged] = useState(false);
  if (!hasChanged && visibility !== first) setHasChanged(true);
  return hasChanged && visibility === HeaderVisibility.HIDDEN;
};

export const NavHeader = (given: NavHeaderProps) => {
  const props = { hideMenu: false, showLeft: true, showRight: true, showTitle: true, ...given };
  const { route, title, showLeft, showRight, showTitle, isModal } = props;
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const insets = useInsets();
  const bars = useContext(NavContext);
  const environment = useSelector(codeEnvironment);
  const bar = useRef<View>(null);
  const isCollapsed = useIsCollapsed(route, bar);
  const color = props.defaultTextAndIconColor ?? colors.primaryText;
  const isBrand = !title && !showLeft && !isModal;

  const reportHeight = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    if (bars && bars.headerDetails.height !== height)
      bars.setHeaderDetails({ ...bars.headerDetails, height });
  };

  const drawTitle = () => {
    if (props.customTitle) return draw(props.customTitle);
    if (isBrand) return <BrandTitle color={color} />;
    return <PlainTitle title={title} superscript={props.titleSuperscript} color={color} />;
  };

  return (
    <View ref={bar} onLayout={reportHeight} style={isCollapsed && styles.noHeight}>
      <View
        aria-hidden={isCollapsed}
        style={[
          styles.bar,
          {
            backgroundColor: colors[environmentColors.get(environment) ?? 'primaryBackground'],
            paddingTop: insets.top,
          },
          isCollapsed && [styles.above, outOfReach],
          staysWhileItGlides,
          props.style,
        ]}
      >
        <View style={styles.row}>
          <View style={styles.side}>
            {showLeft &&
              (props.customLeft ? draw(props.customLeft) : <BackButton isModal={isModal} color={color} />)}
          </View>
          <View style={styles.middle}>{showTitle && drawTitle()}</View>
          <View style={[styles.side, styles.right]}>
            {showRight &&
              (props.customRight ? (
                draw(props.customRight)
              ) : (
                <>
                  {!isModal && <HeaderPhoto />}
                  {!props.hideMenu && <HeaderMenu color={color} />}
                </>
              ))}
          </View>
        </View>
      </View>
    </View>
  );
};

/** Phones cannot ask for the width of the content, so there a long title leaves room for the photo and the menu. */
const WIDTH_OF_ICONS = Platform.select({
  web: 'min-content' as unknown as number,
  default: 2 * NAV_USER_IMAGE_SIZE + spacingScale[4],
});

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  noHeight: { height: 0 },
  bar: {
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    boxShadow: `0px 1px 4px ${isDark ? colors.grayDarker : colors.gray}33`,
  },
  above: { position: 'absolute' as const, bottom: 0, left: 0, right: 0 },
  row: {
    minHeight: 54,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale.small,
    paddingHorizontal: spacingScale[5],
  },
  // Equal sides keep the title in the middle, for as long as it leaves them any room.
  side: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: WIDTH_OF_ICONS,
    minHeight: NAV_DEFAULT_INNER_MIN_HEIGHT,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[4],
  },
  right: { justifyContent: 'flex-end' as const },
  middle: { flexShrink: 1, alignItems: 'center' as const },
});
