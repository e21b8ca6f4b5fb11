import { useEffect, useState } from 'react';
import { type ImageStyle, LayoutAnimation, type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ProgressiveImage } from '@/features/media/ProgressiveImage';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { openLink } from '@/ui/text/openLink';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { EmbeddedPlayer } from './EmbeddedPlayer';
import { getPreviewData } from './getPreviewData';
import { getPreviewDataCache, recallWidth, rememberWidth } from './previewCache';
import { hasRenderableData, type PreviewData, type PreviewDataImage } from './previewData';

/** Of the video player. No picture is higher than it would be. */
const WIDEST_RATIO = 1000 / 563;

interface LinkPreviewProps {
  /** Key the card by it: another link is another card. */
  linkText: string;
  requestTimeout?: number;
  /** The same for cards that are equally wide. */
  cachedWidthKey?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  titleContainerStyle?: StyleProp<ViewStyle>;
  descriptionContainerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

const imageBox = ({ width, height }: PreviewDataImage, room: number) => {
  const ratio = (width && height && width / height) || WIDEST_RATIO;
  const boxHeight = room / Math.max(ratio, WIDEST_RATIO);
  return { width: boxHeight * ratio, height: boxHeight };
};

/** What a linked page is about; nothing until that is known, and nothing where it can't be found out. */
export const LinkPreview = ({ linkText, requestTimeout, ...rest }: LinkPreviewProps) => {
  const [preview, setPreview] = useState(() => getPreviewDataCache({ unparsedLink: linkText }));
  useEffect(() => {
    if (preview) return;
    let isShown = true;
    getPreviewData(linkText, requestTimeout).then((found) => {
      if (!isShown || !hasRenderableData(found)) return;
      LayoutAnimation.easeInEaseOut();
      setPreview(found);
    });
    return () => {
      isShown = false;
    };
  }, [linkText, requestTimeout, preview]);
  return hasRenderableData(preview) ? <Card {...rest} preview={preview} /> : null;
};

const Card = ({
  preview,
  cachedWidthKey,
  disabled,
  ...given
}: Omit<LinkPreviewProps, 'linkText'> & { preview: PreviewData }) => {
  const styles = useStyles(getStyles);
  const [measured, onLayout] = useComponentWidth();
  useEffect(() => rememberWidth(cachedWidthKey, measured), [cachedWidthKey, measured]);
  const width = measured || recallWidth(cachedWidthKey) || 0;

  const { link, title, description, image, video } = preview;
  const opens = link && !video && !disabled;
  return (
    <CvnPressableWithoutFeedback
      {...(opens
        ? { role: 'link', onPress: () => openLink({ text: link, link: 'web' }) }
        : { disabled: true })}
      style={[styles.card, given.style]}
    >
      <View onLayout={onLayout} style={styles.content}>
        {title ? (
          <View style={given.titleContainerStyle}>
            <Text type={TextClass.p3} boldness={TEXT_BOLDNESS.DEMI_BOLD} numberOfLines={2}>
              {title.trim()}
            </Text>
          </View>
        ) : null}
        {description ? (
          <View style={given.descriptionContainerStyle}>
            <Text type={TextClass.p4} numberOfLines={4} enableParsingData enableMarkdownParsing>
              {description.trim()}
            </Text>
          </View>
        ) : null}
        {image?.url && !video ? (
          <ProgressiveImage
            origUrl={image.url}
            resizeMode="contain"
            style={styles.imageFrame}
            imageStyle={[styles.image, imageBox(image, width), given.imageStyle]}
          />
        ) : null}
        {video && <EmbeddedPlayer videoId={video.videoId} height={width / WIDEST_RATIO} />}
      </View>
    </CvnPressableWithoutFeedback>
  );
};

const getStyles = ({ colors }: Theme) => ({
  card: { borderLeftWidth: 2, borderLeftColor: colors.gray, paddingLeft: spacingScale[2] },
  content: { gap: spacingScale.tiny },
  // The picture takes its width from the card, and must not hold the card open when that shrinks.
  imageFrame: { width: 0, minWidth: '100%' as const },
  image: { borderRadius: BORDER_RADIUS_SMALL },
});
