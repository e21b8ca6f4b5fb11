import { type ReactNode, useState } from 'react';
import {
  Image,
  type ImageResizeMode,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { neverCopied } from '@/ui/motion/webStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { useFailedPicture } from '@/ui/widgets/pictureRetry';
import { forgetPicture, useShownUrl } from './useShownUrl';

interface Props {
  origUrl?: string | null;
  thumbUrl?: string | null;
  origBlurRadius?: number;
  thumbBlurRadius?: number;
  resizeMode?: ImageResizeMode;
  /** The full picture could not be loaded. */
  onError?(): void;
  /** Of the container. It, or `imageStyle`, gives the size. */
  style?: StyleProp<ViewStyle>;
  /** Of each layer. */
  imageStyle?: StyleProp<ImageStyle>;
  children?: ReactNode;
}

/** Grey, then the blurred thumbnail, then the picture itself. */
export const ProgressiveImage = ({
  origUrl: fullUrl,
  thumbUrl: smallUrl,
  origBlurRadius,
  thumbBlurRadius = 20,
  resizeMode,
  onError,
  style,
  imageStyle,
  children,
}: Props) => {
  const { grayBackground } = useTheme().colors;
  const [failed, setFailed] = useFailedPicture();
  const origUrl = useShownUrl(fullUrl === failed ? undefined : fullUrl);
  const thumbUrl = useShownUrl(smallUrl);
  const [loadedUrl, setLoadedUrl] = useState<string | null>();
  const isLoaded = Boolean(origUrl) && loadedUrl === origUrl;
  // A browser loads a picture again whenever it is given other handlers.
  const markLoaded = useStableCallback(() => setLoadedUrl(origUrl));
  const fail = useStableCallback(() => {
    forgetPicture(fullUrl);
    setFailed(fullUrl ?? undefined);
    onError?.();
  });
  const layer = [styles.full, imageStyle, styles.above];
  return (
    // Whoever got a copy of the text around it could not load it.
    <View style={[neverCopied, style]}>
      <View style={[styles.full, { backgroundColor: grayBackground }, imageStyle]} />
      {thumbUrl && thumbUrl !== origUrl && !isLoaded ? (
        <Image
          aria-hidden
          source={{ uri: thumbUrl }}
          blurRadius={thumbBlurRadius}
          resizeMode={resizeMode}
          style={layer}
        />
      ) : null}
      {origUrl ? (
        <Image
          aria-hidden
          source={{ uri: origUrl }}
          blurRadius={origBlurRadius}
          resizeMode={resizeMode}
          onLoad={markLoaded}
          onError={fail}
          style={layer}
        />
      ) : null}
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  full: { width: '100%', height: '100%' },
  above: { position: 'absolute', top: 0, left: 0 },
});
