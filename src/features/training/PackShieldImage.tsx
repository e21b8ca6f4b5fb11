/*
 * Layers a pack's picture over a shield icon, and hands the image component the initials of the
 * title as its alternative text. All measures derive from one edge length, so the emblem keeps its
 * proportions at any size unless a caller sets the picture's width or height.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { getInitials } from '@/base/text';
import { pointsOf } from '@/features/feeds/FeedEmptyComp';
import type { Pack } from '@/models/pack';
import { Icon, IconType, type SIZES } from '@/ui/icons/Icon';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { ImageWithAltText } from '@/ui/widgets/ImageWithAltText';

/** For a pack without a title. */
const NO_INITIALS = 'te';

/**
 * Other view props are spread after aria-hidden and can override it; style is merged separately,
 * after the shield's own.
 */
interface Props extends ViewProps {
  pack?: Pack;
  size?: SIZES | number;
  imageWidth?: number;
  imageHeight?: number;
}

/** A pack's emblem: its picture, or its initials, on a shield. */
export const PackShieldImage = ({ pack, size = 50, imageWidth, imageHeight, style, ...rest }: Props) => {
  const { inputBackground, primaryText } = useTheme().colors;
  // Everything scales from this. An edge of 120 gives a picture of 48 by 54, in an area that ends
  // 14.4 above the bottom, which lifts the picture above the middle of the shield.
  const edge = pointsOf(size);
  // A URL of nothing but spaces is trimmed to an empty string and counts as no picture, so the
  // source is undefined.
  const uri = pack?.mediaUrl?.trim();
  return (
    <View aria-hidden {...rest} style={[styles.shield, { width: edge, height: edge }, style]}>
      <Icon
        type={IconType.SHIELD_WITH_SECONDARY_GRADIENT}
        iconSize={edge}
        strokeWidth={1}
        fill={inputBackground}
      />
      <View style={[commonStyles.fullAbsolute, commonStyles.containerNoFlex, { bottom: 0.12 * edge }]}>
        <ImageWithAltText
          source={uri ? { uri } : undefined}
          width={imageWidth ?? 0.4 * edge}
          height={imageHeight ?? 0.45 * edge}
          altText={getInitials(pack?.title) || NO_INITIALS}
          altTextColor={primaryText}
          backgroundColor="transparent"
          resizeMode="contain"
        />
      </View>
    </View>
  );
};

/**
 * The top margin is a default: a caller's style comes later in the list and replaces it, as the
 * pack header does with -90.
 */
const styles = StyleSheet.create({ shield: { ...commonStyles.containerNoFlex, marginTop: 5 } });
