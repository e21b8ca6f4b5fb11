import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { PictureProps } from './Picture';

/** A bare element: every row of a long list has one, and the toolkit takes apart each style that is made for a size. */
export const Picture = ({ source, resizeMode, onError, style }: PictureProps) => (
  <img
    src={source.uri}
    alt=""
    draggable={false}
    onError={onError}
    // As the toolkit's own views, it keeps its size and lies over what was drawn before it.
    style={
      {
        flexShrink: 0,
        position: 'relative',
        objectFit: resizeMode,
        ...StyleSheet.flatten(style),
      } as CSSProperties
    }
  />
);
