/*
 * Draws the framed card that the teaching summaries are laid out in. The props decide what
 * appears: the link to more needs a handler as well as showSeeMore, and the lower part needs a
 * title or a text. The top part is stacked in order, first an optional decoration, then a press
 * target over the whole area, then header, title and children, so that the later ones lie above
 * the earlier. The loading card is the same frame with bars as its children.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ImageMenuDots } from '@/ui/background/pictures';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { LoadingBars } from '../LoadingBars';
import { cardStyle } from '../sectionStyles';
import { TextLink } from '../TextLink';

interface Props {
  onTopTabPress?(): void;
  /** What a press on the top part does, in words. */
  topTabLabel?: string;
  topTabHeaderText?: string;
  onMenuPress?(): void;
  topTabTitle?: string;
  /** Together, a layer behind the top part. */
  topTabStyle?: StyleProp<ViewStyle>;
  topTabContent?: ReactNode;
  /**
   * Left out, it counts as false here, so a caller has to ask for the link.
   */
  showSeeMore?: boolean;
  seeMoreText?: string;
  onSeeMorePress?(): void;
  /** Of the footer. */
  testID?: string;
  bottomTabTitle?: string;
  bottomTabText?: string;
  onBottomTabPress?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * An empty or missing text draws nothing, and so adds no gap to the part.
 */
const Title = ({ text }: { text?: string }) =>
  text ? (
    <Text type={TextClass.p4} isBold>
      {text}
    </Text>
  ) : null;

/** A card of two parts that can each be pressed, with a way to more between them. */
export const InfoCard = (props: Props) => {
  const { onTopTabPress, topTabHeaderText, onMenuPress, topTabStyle, topTabContent } = props;
  const { onSeeMorePress, bottomTabTitle, bottomTabText } = props;
  const styles = useStyles(createStyles);
  // The top part takes its press in two places: the outer pressable wraps the controls, and a
  // labelled one fills the area behind them. The labelled one has to come before the header and
  // the children, or it would cover the menu and the link. Without onTopTabPress it is left out,
  // and an activeOpacity of 1 keeps the part from dimming under a finger.
  return (
    <View style={[styles.card, props.style]}>
      <CvnPressableOpacity
        {...AROUND_CONTROLS}
        onPress={onTopTabPress}
        activeOpacity={onTopTabPress ? undefined : 1}
        style={styles.part}
      >
        {topTabStyle && topTabContent ? (
          <View style={[StyleSheet.absoluteFill, topTabStyle]}>{topTabContent}</View>
        ) : null}
        {onTopTabPress && (
          <CvnPressableOpacity
            aria-label={props.topTabLabel ?? t('see_more')}
            onPress={onTopTabPress}
            style={styles.behind}
          />
        )}
        {topTabHeaderText || onMenuPress ? (
          <View style={styles.header}>
            <Text type={TextClass.p4}>{topTabHeaderText}</Text>
            <CvnPressableOpacity
              aria-label={t('more_options')}
              hitSlop={DEFAULT_HIT_SLOP}
              onPress={onMenuPress}
            >
              <ImageMenuDots style={styles.dots} />
            </CvnPressableOpacity>
          </View>
        ) : null}
        <Title text={props.topTabTitle} />
        {props.children}
        {onSeeMorePress && props.showSeeMore && (
          <TextLink
            testID={props.testID}
            title={props.seeMoreText || t('see_more')}
            onPress={onSeeMorePress}
          />
        )}
      </CvnPressableOpacity>
      {bottomTabTitle || bottomTabText ? (
        <CvnPressableOpacity onPress={props.onBottomTabPress} style={[styles.part, styles.bottom]}>
          <Title text={bottomTabTitle} />
          <Text type={TextClass.p4} enableParsingData>
            {bottomTabText}
          </Text>
        </CvnPressableOpacity>
      ) : null}
    </View>
  );
};

/**
 * Has neither handlers nor bottom texts, so just the top part is drawn, with three bars in it.
 */
export const LoadingBarsCard = ({ style }: Pick<Props, 'style'>) => (
  <InfoCard style={style}>
    <LoadingBars heights={[24, 24, 24]} />
  </InfoCard>
);

const createStyles = (theme: Theme) => {
  // The padding moves from the frame to the two parts. If it stayed on the frame, the line above
  // the bottom part and the layers behind the top part would stop short of the card's edges.
  const { padding, ...frame } = cardStyle(theme);
  return {
    card: frame,
    part: { padding, gap: spacingScale[3] },
    behind: { position: 'absolute', inset: 0, borderRadius: frame.borderRadius },
    header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    dots: { width: 20, height: 20 },
    bottom: { borderTopWidth: 1, borderTopColor: theme.colors.line },
  } as const;
};
