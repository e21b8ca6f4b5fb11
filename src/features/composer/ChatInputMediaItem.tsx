/*
 * Draws one attached file as a square tile: its picture, a layer over it that follows the upload,
 * and a remove button in the corner. The kind of the file is worked out once and used twice, first
 * to choose where the picture comes from and then to decide whether a play symbol belongs on it.
 * The tile holds no upload state; it shows what `media` says and leaves removal to
 * `onRemovePress`.
 */
import { StyleSheet, View } from 'react-native';
import { THUMBNAIL_SIZE } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { getThumbnailForVideo, getThumbnailUrlForOriginalImage } from '@/features/media/addresses';
import { kindOfMedia } from '@/features/media/mediaKind';
import { ProgressiveImage } from '@/features/media/ProgressiveImage';
import { useAccessUrl } from '@/features/media/useAccessUrl';
import { MEDIA_TYPE, type MediaItem, PDF_ICON, UploadStatus } from '@/models/media';
import { ImagePlaySmall } from '@/ui/background/pictures';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Spinner } from '@/ui/progress/Spinner';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { CloseIconInCircleBackground } from './CloseIconInCircleBackground';

interface Props {
  media: MediaItem;
  size?: number;
  onRemovePress?(): void;
}

/**
 * The Record type demands an entry for each MEDIA_TYPE, so a new kind does not compile until it
 * has a picture here. A PDF gets the same icon whatever the item holds.
 */
const PICTURE_OF: Record<MEDIA_TYPE, (media: MediaItem) => string | null | undefined> = {
  IMAGE: (media) => getThumbnailUrlForOriginalImage(media.original, media),
  VIDEO: ({ original, variants }) => getThumbnailForVideo(original, variants),
  PDF: () => PDF_ICON,
};

const Cover = ({ status, kind }: { status?: UploadStatus; kind: MEDIA_TYPE }) => {
  // The upload is checked before the kind, so a video that is still uploading shows the spinner
  // and no play symbol.
  if (status === UploadStatus.STARTED)
    return <Spinner color="white" style={[styles.cover, styles.uploading]} />;
  // An item with no status lands here too, as does a finished one. For anything but a video the
  // expression is false, which React draws as nothing.
  if (status !== UploadStatus.ERROR)
    return (
      kind === MEDIA_TYPE.VIDEO && (
        <View style={[styles.cover, commonStyles.containerNoFlex]}>
          <ImagePlaySmall style={styles.play} />
        </View>
      )
    );
  return (
    <View role="alert" style={[styles.cover, styles.failed]}>
      <Text type={TextClass.p4} style={styles.error}>
        {t('error')}
      </Text>
    </View>
  );
};

/** An attached file, and how its upload stands. */
export const ChatInputMediaItem = ({ media, size = THUMBNAIL_SIZE, onRemovePress }: Props) => {
  // With `||` an empty `original` also gives way to `urlOrigin`, so a file can be classified
  // before it has an original.
  const kind = kindOfMedia({ mediaType: media.mediaType, original: media.original || media.urlOrigin });
  // The hook has to run on each render, so a missing original is passed into it as it is; only the
  // lookup in PICTURE_OF is skipped.
  const picture = useAccessUrl(media.original && PICTURE_OF[kind](media));
  const square = { width: size, height: size };
  // Later children lie on top: the remove button comes after the cover, so it can still be pressed
  // during an upload or after an error.
  return (
    <View style={[square, styles.tile]}>
      <ProgressiveImage origUrl={picture} thumbUrl={media.urlOrigin} thumbBlurRadius={0} style={square} />
      <Cover status={media.uploadStatus} kind={kind} />
      <CloseIconInCircleBackground
        aria-label={t('chat_input_remove_media')}
        hitSlop={DEFAULT_HIT_SLOP}
        iconProps={{ iconSize: 8 }}
        onPress={onRemovePress}
        style={[styles.remove, commonStyles.standardBlackShadow]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  tile: { borderRadius: BORDER_RADIUS_SMALL, overflow: 'hidden' },
  cover: { position: 'absolute', width: '100%', height: '100%' },
  play: { width: 32, height: 32 },
  uploading: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  failed: { justifyContent: 'center', backgroundColor: 'rgba(198, 9, 54, 0.6)' },
  error: { color: 'white', fontStyle: 'italic', textAlign: 'center' },
  remove: { position: 'absolute', top: spacingScale[1], right: spacingScale[1] },
});
