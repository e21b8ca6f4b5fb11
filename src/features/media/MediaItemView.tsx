/*
 * Draws one media file as a pressable tile. The kind of the file decides through `picturesOf`
 * which addresses are shown, `useAccessUrl` makes them loadable, and `ProgressiveImage` draws
 * them. When a picture fails, its address is kept as `failedUrl`; the tile then covers itself with
 * a hint, and a press clears the failure instead of opening the file.
 */
import { type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { MEDIA_TYPE, type MediaItem, PDF_ICON } from '@/models/media';
import { ImagePlaySmall } from '@/ui/background/pictures';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { useFailedPicture } from '@/ui/widgets/pictureRetry';
import { getThumbnailForVideo, getThumbnailUrlForOriginalImage } from './addresses';
import { kindOfMedia, spokenName } from './mediaKind';
import { ProgressiveImage } from './ProgressiveImage';
import { useAccessUrl } from './useAccessUrl';

interface Props {
  mediaItem: MediaItem;
  /** Gets the file's own address, without the login. Left out, the tile is a picture and no button. */
  onPress?(original: string): void;
  onLongPress?(): void;
  /**
   * Goes to the pressable around the tile, whereas `imageStyle` goes to the layers of the picture
   * and `imageWrapperStyle` to the container of those layers.
   */
  wrapperStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  imageWrapperStyle?: StyleProp<ViewStyle>;
}

/**
 * Takes and returns addresses before `useAccessUrl` has been applied to them.
 */
type Pictures = (url: string, media: MediaItem) => { origUrl?: string; thumbUrl?: string };

const picturesOf: Record<MEDIA_TYPE, Pictures> = {
  IMAGE: (url, media) => ({ origUrl: url, thumbUrl: getThumbnailUrlForOriginalImage(url, media) }),
  // The still of a video is small already, so it takes the place of the full picture and there is
  // no thumbnail to show before it.
  VIDEO: (url, { variants }) => ({ origUrl: getThumbnailForVideo(url, variants) }),
  PDF: () => ({ origUrl: PDF_ICON }),
};

/** The tile of a picture, a video or a document. */
export const MediaItemView = ({
  mediaItem,
  onPress,
  onLongPress,
  wrapperStyle,
  imageStyle,
  imageWrapperStyle,
}: Props) => {
  const styles = useStyles(getStyles);
  const { original } = mediaItem;
  // Undefined while the user agent is still being read; until then the tile hands no picture
  // addresses on and stays grey.
  const url = useAccessUrl(original);
  const kind = kindOfMedia(mediaItem);
  const pictures = original ? picturesOf[kind](original, mediaItem) : undefined;
  // Hooks can't be called conditionally, so this one and the next also run when there is nothing
  // to show, and then give undefined.
  const origUrl = useAccessUrl(pictures?.origUrl);
  const thumbUrl = useAccessUrl(pictures?.thumbUrl);
  const [failedUrl, setFailedUrl] = useFailedPicture();
  // Has to stand below the hooks: React needs the same hooks in the same order at every render,
  // also when a file gains or loses its address.
  if (!original) return null;

  // Before the address is known, `url` and `failedUrl` are both undefined and would compare as
  // equal; without the first check a new tile would start out as failed.
  const hasFailed = Boolean(url) && failedUrl === url;
  // Hands on the stored address rather than the press event or the address with the login. Stays
  // undefined without `onPress`, which gives the tile the role of a picture.
  const press = onPress && (() => onPress(original));
  return (
    <CvnPressableOpacity
      activeOpacity={hasFailed ? 1 : 0.7}
      aria-label={hasFailed ? t('media_tap_to_reload') : spokenName(kind, mediaItem.name)}
      {...(!press && !hasFailed && { role: 'img' })}
      onPress={hasFailed ? () => setFailedUrl(undefined) : press}
      onLongPress={onLongPress && (() => onLongPress())}
      style={[styles.tile, wrapperStyle]}
    >
      <ProgressiveImage
        key={`${hasFailed}`}
        {...(url && !hasFailed && { origUrl, thumbUrl })}
        // The icon of a document says nothing when its edges are cut off, and blurs when it is enlarged.
        resizeMode={kind === MEDIA_TYPE.PDF ? 'center' : undefined}
        // A video or a document can be opened without its preview.
        onError={kind === MEDIA_TYPE.IMAGE ? () => setFailedUrl(url) : undefined}
        imageStyle={[styles.tile, imageStyle]}
        style={[styles.picture, imageWrapperStyle]}
      >
        {kind === MEDIA_TYPE.VIDEO && (
          <View style={styles.cover}>
            <ImagePlaySmall style={styles.play} />
          </View>
        )}
        {hasFailed && (
          <View style={[styles.cover, styles.failure]}>
            <Text type={TextClass.p4} style={styles.failureText}>
              {t('media_tap_to_reload')}
            </Text>
          </View>
        )}
      </ProgressiveImage>
    </CvnPressableOpacity>
  );
};

/**
 * The tile clips what it holds, so that the picture and the covers follow its rounded corners.
 */
const getStyles = ({ colors }: Theme) => ({
  tile: { borderRadius: BORDER_RADIUS_SMALL, overflow: 'hidden' as const },
  picture: { flexGrow: 1 },
  cover: { ...commonStyles.fullAbsolute, ...commonStyles.containerNoFlex },
  play: { width: 32, height: 32 },
  failure: { backgroundColor: colors.primaryBackgroundInverse, padding: spacingScale.tiny },
  failureText: {
    color: colors.primaryTextInverse,
    fontStyle: 'italic' as const,
    textAlign: 'center' as const,
  },
});
