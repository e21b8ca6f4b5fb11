/*
 * Plays a video with the native player and its own controls. The player is made from the address
 * and starts by itself; its status events are translated into the page's loading callbacks.
 */
import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { StyleSheet, View } from 'react-native';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import type { ContentProps } from './contentProps';

export const VideoPlayer = ({ url, onPress, onLoadStart, onLoad, onError }: ContentProps) => {
  // Sets the player up on creation: it repeats, and goes on playing when the app is in the
  // background.
  const player = useVideoPlayer(url, (created) => {
    created.loop = true;
    created.staysActiveInBackground = true;
    created.play();
  });
  // Looks the handler up by status. For idle there is none, so the page keeps the state it had.
  useEventListener(player, 'statusChange', ({ status }) =>
    ({ idle: undefined, loading: onLoadStart, readyToPlay: onLoad, error: onError })[status]?.(),
  );
  return (
    // The touch is only watched: the player's own controls need it too.
    <View onTouchEnd={() => onPress?.()} style={StyleSheet.absoluteFill}>
      <VideoView
        player={player}
        nativeControls
        contentFit="contain"
        allowsPictureInPicture
        fullscreenOptions={{ enable: !IS_PLATFORM_ANDROID }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
};
