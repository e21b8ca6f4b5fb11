/*
 * Draws one teaching point as a bullet with its text and, below that, its media in small. The card
 * uses it as a preview and the full screen without limits; the thumbnails appear in both.
 */
import { StyleSheet, View } from 'react-native';
import { THUMBNAIL_SIZE } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { LARGE_BULLET_UNICODE } from '@/base/text';
import { MediaItemView } from '@/features/media/MediaItemView';
import { openMediaViewer } from '@/features/media/openMediaViewer';
import type { Rationale } from '@/models/rationale';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/**
 * The viewer gets a list of just the pressed item, hence index 0; there is no swiping on to the
 * point's other media.
 */
const open = (original: string) =>
  openMediaViewer({ mediaUrls: [original], selectedIndex: 0, showImageModalDeleteButton: false });

/**
 * Each key of entity becomes a wrapping row of its own. A point without entity gives no rows.
 */
export const TeachingPointsMediaThumbnail = ({ teachingPoint }: { teachingPoint: Rationale }) =>
  Object.entries(teachingPoint.entity ?? {}).map(([key, group]) => (
    <View key={key} style={styles.group}>
      {group.map((item) => (
        <MediaItemView key={item.original} mediaItem={item} onPress={open} imageStyle={styles.thumbnail} />
      ))}
    </View>
  ));

interface Props {
  teachingPoint: Rationale;
  /** Only its first lines. */
  isPreview?: boolean;
}

/**
 * A preview cuts the text to two lines and makes it unselectable; otherwise there is no limit.
 * Text is trimmed first, so blank lines at its start do not use up those two.
 */
export const TeachingPointRow = ({ teachingPoint, isPreview = false }: Props) => (
  <View style={styles.row}>
    <Text aria-hidden type={TextClass.p3}>
      {LARGE_BULLET_UNICODE}
    </Text>
    <View style={styles.body}>
      <Text
        type={TextClass.p3}
        enableParsingData
        selectable={!isPreview}
        numberOfLines={isPreview ? 2 : undefined}
      >
        {teachingPoint.text?.trim() ?? ''}
      </Text>
      <TeachingPointsMediaThumbnail teachingPoint={teachingPoint} />
    </View>
  </View>
);

/**
 * The body's flex of 1 gives it the width left beside the bullet, so that long text wraps there.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacingScale[2] },
  body: { flex: 1, gap: spacingScale[2] },
  group: { flexDirection: 'row', flexWrap: 'wrap', gap: spacingScale[2] },
  thumbnail: { width: THUMBNAIL_SIZE, height: THUMBNAIL_SIZE },
});
