import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { withoutListTags } from '@/models/markup/parse';
import { isTouched } from '@/ui/keyboard/isTouched';
import { Text, type Props as TextProps } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { sizesOf } from '../itemStyles';

interface Sized {
  isReduced?: boolean;
}

export const CardLabel = ({ isReduced, ...rest }: Sized & TextProps) => (
  <Text type={sizesOf(isReduced).small} isBold {...rest} />
);

/** A mouse may select it; a finger held on it opens the item's menu instead. */
export const BodyText = ({ isReduced, children, ...rest }: Sized & TextProps) => (
  <Text type={sizesOf(isReduced).body} enableParsingData selectable={!isTouched()} {...rest}>
    {typeof children === 'string' ? withoutListTags(children) : children}
  </Text>
);

interface Props extends Sized {
  label: string;
  /** A label of this class keeps it, and its card the spacing, also where the item is quoted. */
  labelClass?: TextClass;
  /** Tells the kind of content. */
  barColor?: string;
  children?: ReactNode;
}

/** The frame of a question, an answer, a linked item or a synthesis. */
export const ContentCard = ({ label, labelClass, barColor, isReduced, children }: Props) => {
  const { divider, primaryBackgroundInverse } = useTheme().colors;
  return (
    <View
      style={[
        styles.card,
        isReduced && !labelClass && styles.reduced,
        {
          borderColor: divider,
          borderLeftColor: barColor ?? primaryBackgroundInverse,
          borderLeftWidth: BORDER_RADIUS_SMALL / (isReduced ? 2 : 1),
        },
      ]}
    >
      <CardLabel type={labelClass ?? sizesOf(isReduced).small}>{label}</CardLabel>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  card: {
    gap: spacingScale.tiny,
    padding: spacingScale[2],
    borderWidth: 1,
    borderRadius: BORDER_RADIUS_SMALL,
  },
  reduced: {
    gap: spacingScale[0],
    padding: spacingScale.tiny,
    borderWidth: 0.5,
    borderRadius: BORDER_RADIUS_SMALL / 2,
  },
});
