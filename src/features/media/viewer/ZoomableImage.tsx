/*
 * Shows a picture that can be pinched and panned, and tells the page when it is enlarged. The flag
 * is kept here as well, because panning depends on it.
 */
import { ImageZoom, type ImageZoomRef } from '@likashefqet/react-native-image-zoom';
import { useRef, useState } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { t } from '@/base/strings';
import type { ContentProps } from './contentProps';
import { MAX_SCALE, MIN_SCALE } from './zoom';

export const ZoomableImage = ({ url, onPress, onLoadStart, onLoad, onError, onZoomChange }: ContentProps) => {
  const image = useRef<ImageZoomRef>(null);
  const [isZoomed, setIsZoomed] = useState(false);
  // Both flags change together: the local one frees panning, and the callback lets the viewer stop
  // swiping.
  const tell = (zoomed: boolean) => {
    setIsZoomed(zoomed);
    onZoomChange?.(zoomed);
  };
  // Asked when a pinch ends, as the start has already reported an enlarged picture. One that was
  // pinched back to MIN_SCALE counts as normal again, and so does one whose scale can't be read.
  const tellScale = () => tell((image.current?.getInfo().transformations.scale ?? MIN_SCALE) > MIN_SCALE);
  return (
    <GestureHandlerRootView>
      <ImageZoom
        ref={image}
        uri={url}
        alt={t('media_image')}
        minScale={MIN_SCALE}
        maxScale={MAX_SCALE}
        doubleTapScale={MIN_SCALE}
        // A finger on the whole picture turns the page.
        isPanEnabled={isZoomed}
        isSingleTapEnabled
        isDoubleTapEnabled
        onSingleTap={() => onPress?.()}
        onDoubleTap={() => tell(false)}
        onPinchStart={() => tell(true)}
        onPinchEnd={tellScale}
        onLoadStart={onLoadStart}
        onLoad={onLoad}
        onError={onError}
      />
    </GestureHandlerRootView>
  );
};
