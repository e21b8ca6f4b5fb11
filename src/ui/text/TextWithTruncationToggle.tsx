/*
 * Shows a text up to a number of lines, with a toggle for the rest. An unseen copy in the same
 * style reports the full line count into state, and that count together with the reader's choice
 * decides whether the visible text is cut and whether the toggle is drawn.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { LineCounter } from './LineCounter';
import { Text, type Props as TextProps } from './Text';
import { getDefaultBoldnessForIsBold, TEXT_BOLDNESS, TextClass, textClassStyles } from './textClasses';

const SHOW_MORE = t('show_more');
const SHOW_LESS = t('show_less');

export interface TextWithTruncationToggleProps extends Omit<TextProps, 'style' | 'numberOfLines'> {
  defaultShowAll?: boolean;
  /**
   * A text of exactly this many lines is shown whole and gets no toggle.
   */
  maxLinesWhenHidden?: number;
  /** Of the view around the text and its toggle. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  togglePressableStyle?: StyleProp<ViewStyle>;
  toggleTextType?: TextClass;
  toggleTextBoldness?: TEXT_BOLDNESS;
  toggleTextStyle?: StyleProp<TextStyle>;
}

/** A long text that shows its first lines until the reader asks for the rest. */
export const TextWithTruncationToggle = ({
  defaultShowAll = false,
  maxLinesWhenHidden = 5,
  selectable,
  style,
  textStyle,
  togglePressableStyle,
  toggleTextType = TextClass.p5,
  toggleTextBoldness = TEXT_BOLDNESS.MEDIUM,
  toggleTextStyle,
  children,
  ...rest
}: TextWithTruncationToggleProps) => {
  const theme = useTheme();
  // Undefined until the copy has been measured.
  const [lineCount, setLineCount] = useState<number>();
  // `defaultShowAll` only sets the start; a later change of the prop has no effect. The text can
  // be selected only while this is true.
  const [showAll, setShowAll] = useState(defaultShowAll);
  const isTruncatable = lineCount !== undefined && lineCount > maxLinesWhenHidden;
  // An uncounted text is cut even with `defaultShowAll`, so a long one doesn't first appear in
  // full and then shrink. With a limit of 5, a counted text of 6 lines is cut until opened, and
  // one of 5 never is.
  const isCut = lineCount === undefined || (isTruncatable && !showAll);
  // These defaults must match those of `Text`, or the copy would wrap differently and give a wrong
  // count.
  const { type = TextClass.p1, isBold, boldness = getDefaultBoldnessForIsBold(isBold) } = rest;

  return (
    <View style={style}>
      <LineCounter onCount={setLineCount} style={[textClassStyles(theme, type, boldness), textStyle]}>
        {children}
      </LineCounter>
      <Text
        {...rest}
        numberOfLines={isCut ? maxLinesWhenHidden : undefined}
        selectable={showAll && selectable}
        style={textStyle}
      >
        {children}
      </Text>
      {isTruncatable && (
        <CvnPressableOpacity
          aria-expanded={showAll}
          onPress={() => setShowAll(!showAll)}
          style={[styles.toggle, togglePressableStyle]}
        >
          <Text
            type={toggleTextType}
            boldness={toggleTextBoldness}
            style={[{ color: theme.colors.blue }, toggleTextStyle]}
          >
            {showAll ? SHOW_LESS : SHOW_MORE}
          </Text>
        </CvnPressableOpacity>
      )}
    </View>
  );
};

/**
 * `flex-start` keeps the pressable area as wide as its label instead of the whole row.
 */
const styles = StyleSheet.create({ toggle: { marginTop: spacingScale[2], alignSelf: 'flex-start' } });
