/*
 * Watches the connection status in the store and shows a short banner when it changes, provided
 * that the feature is on and the screen has the focus. A ref remembers a loss across renders, so
 * that the steps back to a connection are announced too.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ConnectionState } from '@/runtime/socket/connectionState';
import { connectionStatus } from '@/runtime/socket/selectors';
import { usePreviousValueRef } from '@/ui/hooks/refs';
import { BannerAnimation, BannerPosition, BannerType, CvnBanner } from '@/ui/overlay/CvnBanner';
import { CvnSuperimposer, type CvnSuperimposerHandle } from '@/ui/overlay/CvnSuperimposer';

const { CONNECTED, CONNECTING, DISCONNECTED } = ConnectionState;

const BANNERS = {
  [CONNECTING]: { type: BannerType.WARNING, text: 'banner_connecting' },
  [CONNECTED]: { type: BannerType.SUCCESS, text: 'banner_connected' },
  [DISCONNECTED]: { type: BannerType.ERROR, text: 'banner_disconnected' },
} as const;

/** Tells staff, over the view that it stands in, how the live connection is doing. */
export const CvnConnectivityBanner = ({
  onlyShowOnDisconnect = false,
}: {
  onlyShowOnDisconnect?: boolean;
}) => {
  const host = useRef<CvnSuperimposerHandle>(null);
  const isFocused = useIsFocused();
  const isOn = useFeatureFlags().CHAT_SHOW_CONNECTIVITY_BANNER;
  const status = useSelector(connectionStatus);
  const previous = usePreviousValueRef(status);
  const wasLost = useRef(false);

  useEffect(() => {
    if (!isFocused || !isOn || !status || status === previous.current) return;
    // `CONNECTING` counts as a loss unless it comes straight after `CONNECTED`. With
    // `onlyShowOnDisconnect`, going from `CONNECTED` to `CONNECTING` and back therefore stays
    // silent.
    if (status === DISCONNECTED || (status === CONNECTING && previous.current !== CONNECTED))
      wasLost.current = true;
    if (wasLost.current || !onlyShowOnDisconnect) {
      new CvnBanner({
        type: BANNERS[status].type,
        desc: t(BANNERS[status].text),
        superimposerRef: host,
        pos: BannerPosition.TOP,
        animation: BannerAnimation.FADE,
        style: { paddingVertical: spacingScale.tiny },
      }).show();
    }
    // Cleared only after the banner above has been decided on; any earlier, and the return after a
    // loss would go unannounced under `onlyShowOnDisconnect`.
    if (status === CONNECTED) wasLost.current = false;
  }, [isFocused, isOn, status, previous, onlyShowOnDisconnect]);

  // The banners are shown in this host through its ref, so it stays mounted for as long as the
  // feature is on.
  return isOn ? <CvnSuperimposer ref={host} /> : null;
};
