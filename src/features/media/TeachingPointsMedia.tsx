/*
 * Shows the attached files as one horizontal strip. The groups are flattened into `tiles`, and
 * that list feeds both the strip and the viewer, so a tile's position is also its index in the
 * viewer. Files being uploaded are drawn straight from their address on the device, while the
 * others go through `MediaItemView` and can be opened.
 */
import { useRef } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isNonEmptyStringAfterTrim } from '@/base/text';
import type { MediaItem } from '@/models/media';
import { colorWithAlpha } from '@/ui/colors';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Spinner } from '@/ui/progress/Spinner';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { MediaItemView } from './MediaItemView';
import { openMediaViewer } from './openMediaViewer';
import { ProgressiveImage } from './ProgressiveImage';

/** While it is being uploaded, a file has only its address on the device. */
type Attached = MediaItem & { isLoading?: boolean };

interface Props {
  /** The media in groups, which are shown one after the other. */
  entity?: Record<string, readonly Attached[]> | null;
  /**
   * Both the width and the height of a picture.
   */
  imageSize: number;
  /** Tells `deleteImage` which strip it was. */
  mediaWrapperIndex?: number;
  /**
   * Gets the address of the file, not its position, so two tiles of the same file make the same
   * call. Left out, the tiles have no remove button.
   */
  deleteImage?(url: string, mediaWrapperIndex?: number): void;
  style?: StyleProp<ViewStyle>;
}

const isOnDevice = (url: string) => /^(file|blob:)/.test(url);

/** The strip of pictures that belong to a rationale or a teaching point. */
export const TeachingPointsMedia = ({ entity, imageSize, mediaWrapperIndex, deleteImage, style }: Props) => {
  const { white } = useTheme().colors;
  const styles = useStyles(getStyles);
  const strip = useRef<ScrollView>(null);
  // Groups come in the key order of the object: whole-number keys ascending, then the others as
  // they were inserted.
  const tiles = Object.values(entity ?? {})
    .flat()
    .flatMap((item) => {
      // An item with a blank address is dropped here, before positions are given out. Of three
      // files whose second has no address, the third gets position 1, in the strip as in the
      // viewer.
      const url = item.isLoading ? item.urlOrigin : item.original;
      return isNonEmptyStringAfterTrim(url) ? [{ item, url }] : [];
    });
  // Stands below the hooks, which have to run at every render.
  if (tiles.length === 0) return null;

  const size = { width: imageSize, height: imageSize };
  // The viewer gets the addresses of all tiles, also of those still being uploaded; leaving these
  // out would shift the index of the tiles behind them.
  const open = (selectedIndex: number) =>
    openMediaViewer({
      mediaUrls: tiles.map(({ url }) => url),
      showImageModalDeleteButton: false,
      selectedIndex,
    });

  // The strip jumps to its end whenever the width of its content changes, so a file that was just
  // added comes into view. This happens at the first layout too, hence without animation.
  return (
    <ScrollView
      ref={strip}
      horizontal
      onContentSizeChange={() => strip.current?.scrollToEnd({ animated: false })}
      style={[styles.strip, style]}
      contentContainerStyle={styles.content}
    >
      {tiles.map(({ item, url }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: one file may be attached twice
        <View key={`${at}-${url}`} style={styles.tile}>
          {item.isLoading ? (
            <ProgressiveImage origUrl={url} style={size} />
          ) : (
            <MediaItemView mediaItem={item} onPress={() => open(at)} imageStyle={size} />
          )}
          {isOnDevice(url) && <Spinner color={white} style={styles.backdrop} />}
          {deleteImage && !item.isLoading && (
            <CvnPressableOpacity
              aria-label={t('remove')}
              hitSlop={DEFAULT_HIT_SLOP}
              onPress={() => deleteImage(url, mediaWrapperIndex)}
              style={styles.remove}
            >
              <Icon type={IconType.CLOSE} size={SIZES.SMALL} color={white} />
            </CvnPressableOpacity>
          )}
        </View>
      ))}
    </ScrollView>
  );
};

/**
 * A scroll view grows into the free space of its parent by default; `flexGrow: 0` keeps the strip
 * as high as its tiles.
 */
const getStyles = ({ colors }: Theme) => ({
  strip: { flexGrow: 0, borderBottomWidth: 0.5, borderBottomColor: colors.line },
  content: { gap: spacingScale.tiny, paddingVertical: spacingScale[2] },
  tile: { borderRadius: BORDER_RADIUS_SMALL, overflow: 'hidden' as const },
  backdrop: { ...commonStyles.fullAbsolute, backgroundColor: colorWithAlpha(colors.blackDarker, 0.7) },
  remove: {
    ...commonStyles.standardBlackShadow,
    position: 'absolute' as const,
    top: spacingScale.tiny,
    right: spacingScale.tiny,
    padding: spacingScale.tiny,
    borderRadius: 10,
    backgroundColor: colorWithAlpha(colors.blackDarker, 0.5),
  },
});
