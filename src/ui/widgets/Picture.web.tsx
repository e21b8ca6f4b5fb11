// @ts-expect-error The toolkit's browser form has it; the shared types don't tell.
import { unstable_createElement as createElement, StyleSheet } from 'react-native';
import type { PictureProps } from './Picture';

/** The toolkit's image is three elements, which it measures and draws three times before the picture shows. */
export const Picture = ({ source, resizeMode, onError, style }: PictureProps) =>
  createElement('img', {
    src: source.uri,
    alt: '',
    draggable: false,
    onError,
    style: [styles.picture, style, { objectFit: resizeMode }],
  });

// As the toolkit's own views: it keeps its size, and lies over what was drawn before it.
const styles = StyleSheet.create({ picture: { flexShrink: 0, position: 'relative' } });
