import { t } from '@/base/strings';
import type { ContentProps } from './contentProps';

export const VideoPlayer = ({ url, onPress, onLoadStart, onLoad, onError }: ContentProps) => (
  // biome-ignore lint/a11y/useMediaCaption: uploads come without captions
  <video
    src={url}
    aria-label={t('media_video')}
    tabIndex={0}
    autoPlay
    controls
    loop
    playsInline
    onPointerUp={() => onPress?.()}
    onWaiting={onLoadStart}
    // A browser that doesn't play unasked loads no more than this.
    onLoadedMetadata={onLoad}
    onCanPlay={onLoad}
    onPlaying={onLoad}
    onError={onError}
    style={{ position: 'absolute', width: '100%', height: '100%', touchAction: 'pan-x', userSelect: 'none' }}
  />
);
