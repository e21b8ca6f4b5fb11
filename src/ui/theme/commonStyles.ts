/*
 * Collects layouts and shadows that many views share. One description of a shadow is translated
 * into what the running platform understands, once, when the module loads. The sheet knows no
 * theme: where a dark variant exists, the caller has to choose it.
 */
import { Platform, StyleSheet, type ViewStyle } from 'react-native';
import { BORDER_RADIUS_DEFAULT } from './borders';

interface Shadow {
  /** The shadow's depth where the platform draws it itself. */
  elevation?: number;
  /**
   * How far the shadow falls below the view; it never moves sideways.
   */
  offset?: number;
  /**
   * Where neither iOS nor Android draws, a missing or zero opacity means no shadow at all.
   */
  opacity?: number;
  radius?: number;
}

/**
 * Android reads only `elevation`, the others only the remaining fields. An offset of 5, radius of
 * 10 and opacity of 0.1 become "0px 5px 10px rgba(0, 0, 0, 0.1)" in a browser. A shadow described
 * without `elevation` does not appear on Android.
 */
const shadow = ({ elevation, offset = 0, opacity, radius = 0 }: Shadow): ViewStyle =>
  Platform.select<ViewStyle>({
    ios: { shadowOffset: { width: 0, height: offset }, shadowOpacity: opacity, shadowRadius: radius },
    android: { elevation },
    default: opacity ? { boxShadow: `0px ${offset}px ${radius}px rgba(0, 0, 0, ${opacity})` } : {},
  });

const centred: ViewStyle = { flexDirection: 'column', alignItems: 'center', justifyContent: 'center' };

/**
 * Shared with the floating buttons, which change only the radius; on Android, where the radius is
 * not read, both therefore look alike.
 */
const floatingView: Shadow = { elevation: 6, opacity: 0.2, radius: 10 };
const floatingViewDarkMode: Shadow = { elevation: 30, opacity: 0.5, radius: 40 };

export const commonStyles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'center' },
  containerNoFlex: centred,
  containerNoFlexHorizontal: { ...centred, flexDirection: 'row' },
  containerFlex: { ...centred, flex: 1 },
  fullAbsolute: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },

  noShadow: Platform.select<ViewStyle>({
    web: { boxShadow: 'none' },
    default: {
      elevation: undefined,
      shadowOffset: undefined,
      shadowOpacity: undefined,
      shadowRadius: undefined,
    },
  }),
  standardBlackShadow: shadow({ elevation: 2, opacity: 0.4, radius: 3 }),
  blackDropShadow: shadow({ offset: 2, opacity: 0.3, radius: 4 }),
  boxShadow: shadow({ offset: 10, opacity: 0.1, radius: 20 }),
  modalDropShadow: shadow({ elevation: 20, opacity: 0.2, radius: 10 }),
  modalDropShadowDarkMode: shadow({ elevation: 30, opacity: 0.3, radius: 10 }),
  promptDropShadow: shadow({ elevation: 20, opacity: 0.2, radius: 20 }),
  promptDropShadowDarkMode: shadow({ elevation: 50, opacity: 0.5, radius: 30 }),
  floatingActionShadow: shadow({ elevation: 6, offset: 4, opacity: 0.2, radius: 6 }),
  floatingViewShadow: shadow(floatingView),
  floatingViewShadowDarkMode: shadow(floatingViewDarkMode),
  floatingButtonShadow: shadow({ ...floatingView, radius: 25 }),
  floatingButtonShadowDarkMode: shadow({ ...floatingViewDarkMode, radius: 25 }),
  buttonBoxShadow: shadow({ elevation: 10, offset: 5, opacity: 0.1, radius: 10 }),
  noOffsetBoxShadow: shadow({ opacity: 0.1, radius: 20 }),
  offsetBoxShadowFeed: shadow({ elevation: 2, offset: 2, opacity: 0.08, radius: 2 }),
  noOffsetBoxShadowLight: shadow({ elevation: 4, opacity: 0.05, radius: 6 }),

  tagContainer: {
    ...shadow({ elevation: 6, offset: 3, opacity: 0.05, radius: 6 }),
    borderRadius: BORDER_RADIUS_DEFAULT,
    paddingTop: 9,
    paddingBottom: 8,
    paddingHorizontal: 12,
  },
});

/** From the right edge of the avatar or name that a pilot badge marks. */
export const PILOT_BADGE_POSITION_OFFSET = -5;
