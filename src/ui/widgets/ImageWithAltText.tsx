/*
 * Shows a picture, or a text on a coloured box of the same size when there is no source or the
 * picture failed to load. A load error stores the picture's `uri`, and the render that follows
 * takes the text branch. The text's size is worked out from its length and the shorter edge.
 */
import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Text } from '@/ui/text/Text';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { Picture, type PictureProps } from './Picture';
import { useFailedPicture } from './pictureRetry';

/**
 * With an edge of 40, two letters get 80 / 3^1.4, about 17, and four get 80 / 5^1.4, about 8. One
 * letter counts as two, so it doesn't grow larger.
 */
const FONT_SIZE_DENOMINATOR_EXPONENT = 1.4;

/** As large as fits beside the other letters. */
export const fontSizeFor = (text: string, edge: number) =>
  (edge * 2) / (Math.max(text.length, 2) + 1) ** FONT_SIZE_DENOMINATOR_EXPONENT;

interface ImageWithAltTextProps extends Partial<Pick<PictureProps, 'resizeMode' | 'onError'>> {
  source?: PictureProps['source'] | null;
  width: number;
  height: number;
  /** In place of a picture that is missing or doesn't load. */
  altText?: string;
  altTextColor?: string;
  backgroundColor?: string;
  useRoundedBackground?: boolean;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  altTextStyle?: StyleProp<TextStyle>;
}

export const ImageWithAltText = ({
  source,
  width,
  height,
  altText = '',
  altTextColor,
  backgroundColor,
  useRoundedBackground = false,
  style,
  imageStyle,
  altTextStyle,
  resizeMode = 'cover',
  onError,
}: ImageWithAltTextProps) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { secondaryBackground, gray, white } = theme.colors;
  const [failed, setFailed] = useFailedPicture();
  // Half the longer edge makes a square into a circle, and other shapes get round ends.
  const borderRadius = useRoundedBackground ? Math.max(width, height) / 2 : undefined;
  // The failure is tied to the `uri`, so a different source is tried even after an earlier one
  // failed.
  const picture = source && source.uri === failed ? null : source;
  const behindText = backgroundColor || (isDark ? secondaryBackground : gray);

  if (picture) {
    // A dark one would show as a ring around a round picture.
    const backgroundColor = useRoundedBackground ? secondaryBackground : behindText;
    return (
      <Picture
        source={picture}
        resizeMode={resizeMode}
        onError={() => {
          // The caller hears of the error before the state changes to the text.
          onError?.();
          setFailed(picture.uri);
        }}
        style={[{ width, height, borderRadius, backgroundColor }, style as StyleProp<ImageStyle>, imageStyle]}
      />
    );
  }
  return (
    <View style={[styles.box, { width, height, borderRadius, backgroundColor: behindText }, style]}>
      <Text
        isBold
        style={[
          styles.text,
          { color: altTextColor || white, fontSize: fontSizeFor(altText, Math.min(width, height)) },
          altTextStyle,
        ]}
      >
        {altText}
      </Text>
    </View>
  );
};

/**
 * `overflow` cuts off a text that is too long for the box, at the rounded edge too.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  text: { textAlign: 'center', top: 1 },
});
