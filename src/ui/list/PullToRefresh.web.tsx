import { type RefObject, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { t } from '@/base/strings';
import { useSyncedRef } from '@/ui/hooks/refs';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { withPictures } from '@/ui/widgets/pictureRetry';
import type { PullToRefreshProps } from './PullToRefresh';

const SIZE = 26;
/** The indicator follows at this share of the finger's way, and lets go of a refresh from `FAR_ENOUGH` on. */
const RESISTANCE = 0.5;
const FAR_ENOUGH = 40;
const FARTHEST = 64;

/** How far the list inside the frame is pulled, and whether it stands at its top. */
const usePull = (frame: RefObject<View | null>, onRefresh?: () => void) => {
  const [pulled, setPulled] = useState(0);
  const [isAtTop, setIsAtTop] = useState(true);
  const refresh = useSyncedRef(onRefresh);

  useEffect(() => {
    const list = (frame.current as unknown as HTMLElement).lastElementChild as HTMLElement;
    let start: Touch | undefined;
    let way = 0;
    const follow = (next: number) => {
      way = next;
      setPulled(next);
    };
    const end = ({ type }: TouchEvent) => {
      if (type === 'touchend' && way >= FAR_ENOUGH) refresh.current?.();
      start = undefined;
      follow(0);
    };
    const begin = ({ touches }: TouchEvent) => {
      start = list.scrollTop <= 0 ? touches[0] : undefined;
    };
    const move = ({ touches: [touch] }: TouchEvent) => {
      if (!start || !touch) return;
      const down = touch.clientY - start.clientY;
      const isPull = list.scrollTop <= 0 && down > Math.abs(touch.clientX - start.clientX);
      follow(isPull ? Math.min(down * RESISTANCE, FARTHEST) : 0);
    };
    const listening = new AbortController();
    const options = { passive: true, signal: listening.signal };
    list.addEventListener('scroll', () => setIsAtTop(list.scrollTop <= 0), options);
    list.addEventListener('touchstart', begin, options);
    list.addEventListener('touchmove', move, options);
    list.addEventListener('touchend', end, options);
    list.addEventListener('touchcancel', end, options);

    // A list that still glides when its screen is hidden hears that it stands at its top, and would draw nothing
    // where it really is once the screen is back.
    let isHidden = false;
    const watch = new ResizeObserver(() => {
      if (isHidden && list.clientHeight > 0) list.dispatchEvent(new Event('scroll'));
      isHidden = list.clientHeight === 0;
    });
    watch.observe(list);
    return () => {
      listening.abort();
      watch.disconnect();
    };
  }, [frame, refresh]);

  return { pulled, isAtTop };
};

const hasMouse = () => globalThis.matchMedia?.('(hover: hover)').matches ?? false;

/** A browser has no such control. The indicator of the pull is also a button, for mouse and keyboard. */
export const PullToRefresh = ({ refreshing, buttonStyle, children, ...props }: PullToRefreshProps) => {
  const onRefresh = withPictures(props.onRefresh);
  const styles = useStyles(getStyles);
  const { primaryIcon } = useTheme().colors;
  const frame = useRef<View>(null);
  const [hasFocus, setHasFocus] = useState(false);
  const { pulled, isAtTop } = usePull(frame, onRefresh);
  const isOffered = refreshing || (hasMouse() ? isAtTop : false) || hasFocus;

  return (
    <View ref={frame} style={styles.frame}>
      <CvnPressableOpacity
        aria-label={t('refresh')}
        aria-busy={refreshing}
        // Also while it is busy: a call may hang, and the newest one takes over.
        onPress={onRefresh}
        onFocus={({ target }) => setHasFocus((target as unknown as Element).matches(':focus-visible'))}
        onBlur={() => setHasFocus(false)}
        style={[
          styles.button,
          buttonStyle,
          !isOffered && { opacity: Math.min(pulled / FAR_ENOUGH, 1), pointerEvents: 'none' },
          pulled > 0 && { transform: [{ translateY: pulled }, { rotate: `${pulled * 5}deg` }] },
        ]}
      >
        {refreshing ? (
          <ActivityIndicator aria-hidden size={16} color={primaryIcon} />
        ) : (
          <Icon type={IconType.REFRESH} iconSize={13} />
        )}
      </CvnPressableOpacity>
      {children}
    </View>
  );
};

const getStyles = ({ colors }: Theme) => ({
  frame: { flex: 1 },
  button: {
    ...commonStyles.containerNoFlex,
    ...commonStyles.offsetBoxShadowFeed,
    position: 'absolute' as const,
    top: 4,
    zIndex: 1,
    alignSelf: 'center' as const,
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    backgroundColor: colors.primaryBackground,
  },
});
