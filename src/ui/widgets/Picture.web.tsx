// @ts-expect-error The toolkit's browser form has it; the shared types don't tell.
import { unstable_createElement as createElement } from 'react-native';
import type { PictureProps } from './Picture';

/** The toolkit's image is three elements, which it measures and draws three times before the picture shows. */
export const Picture = ({ source, resizeMode, onError, style }: PictureProps) =>
  createElement('img', {
    src: source.uri,
    alt: '',
    draggable: false,
    onError,
    style: [style, { objectFit: resizeMode }],
  });
