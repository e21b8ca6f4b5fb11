/*
 * Lays out a list of files as tiles in wrapping rows, with heights worked out from the measured
 * width of the whole container. A press reports the full list together with the position of the
 * file, so the receiver also knows its neighbours.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { MediaItemView } from '@/features/media/MediaItemView';
import type { MediaItem } from '@/models/media';
import { useComponentWidth } from '@/ui/hooks/sizes';

export type OnNoteMediaPress = (media: MediaItem[], index: number) => void;

interface Props {
  media: MediaItem[];
  onMediaPress?: OnNoteMediaPress;
  style?: StyleProp<ViewStyle>;
  mediaItemWrapperStyle?: StyleProp<ViewStyle>;
}

/**
 * Multiplied by the container's width, not the tile's: at a width of 320 a tile is 180 high,
 * whether it is 320 or 160 wide.
 */
const HEIGHT_PER_WIDTH = 0.5625;

/** The files of a finding: one alone at full width, several in two columns. */
export const MediaContainerView = ({ media, onMediaPress, style, mediaItemWrapperStyle }: Props) => {
  const [width, onLayout] = useComponentWidth();
  // Of three files, 0 goes left, 1 right, and 2 left again on a second row, with the space beside
  // it empty.
  const columnOf = (index: number) => {
    if (media.length === 1) return styles.whole;
    return index % 2 === 0 ? styles.left : styles.right;
  };
  return (
    <View style={[styles.rows, style]} onLayout={onLayout}>
      {media.map((item, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a file may be attached twice
          key={`${index}-${item.id}`}
          style={[styles.tile, columnOf(index), { height: width * HEIGHT_PER_WIDTH }, mediaItemWrapperStyle]}
        >
          <MediaItemView
            mediaItem={item}
            onPress={() => onMediaPress?.(media, index)}
            wrapperStyle={styles.filling}
            imageStyle={styles.filling}
          />
        </View>
      ))}
    </View>
  );
};

/**
 * The gap between the columns is padding inside the halves; as a margin it would push two tiles of
 * 50% past the row's width.
 */
const styles = StyleSheet.create({
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { marginTop: spacingScale[2] },
  whole: { width: '100%' },
  left: { width: '50%', paddingRight: spacingScale[1] },
  right: { width: '50%', paddingLeft: spacingScale[1] },
  filling: { width: '100%', height: '100%' },
});
