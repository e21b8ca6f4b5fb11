/*
 * Offers two titles for the header: the brand, with symbol, name and motto, and a plain text with
 * an optional superscript. The brand has fixed texts and takes just a color. The plain title is
 * fitted again through a ref to its holder whenever its text or the window's width changes.
 */
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { NAV_TITLE_CVN_SYMBOL_SIZE, NAV_TITLE_CVN_SYMBOL_STROKE_WIDTH } from './headerSizes';
import { shrinkToFit } from './shrinkToFit';

/**
 * Looked up and put in capitals once, as the module loads, not at each render.
 */
const productName = t('Corvana');
const motto = t('rise_together').toUpperCase();

export const BrandTitle = ({ color }: { color: string }) => (
  <View role="heading" aria-level={1} style={styles.brand}>
    <Icon
      type={IconType.CVN_SYMBOL}
      iconSize={NAV_TITLE_CVN_SYMBOL_SIZE}
      strokeWidth={NAV_TITLE_CVN_SYMBOL_STROKE_WIDTH}
      color={color}
    />
    <View>
      <Text type={TextClass.p3} isBold numberOfLines={1} style={{ color }}>
        {productName}
      </Text>
      <Text
        type={TextClass.p6}
        boldness={TEXT_BOLDNESS.MEDIUM}
        numberOfLines={1}
        useGradient
        style={styles.motto}
      >
        {motto}
      </Text>
    </View>
  </View>
);

interface Props {
  title?: string | null;
  /**
   * Blank text counts as none: "  " draws nothing, while " 2" is drawn as given, with its space.
   */
  superscript?: string;
  color: string;
}

/**
 * The title may shrink within a row that is at most as wide as its parent, so the superscript
 * keeps its place beside a long title. An empty title also drops the gap of 2 before the
 * superscript.
 */
export const PlainTitle = ({ title, superscript, color }: Props) => {
  // The ref gives the fitting the whole row, title and superscript together, not the title's text
  // alone.
  const holder = useRef<View>(null);
  // Read just to run the layout effect again when the window is resized. A layout effect comes
  // before painting, so the text isn't first seen in its old size.
  const windowWidth = useWindowWidth();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text or window needs another size
  useLayoutEffect(() => shrinkToFit(holder.current), [title, superscript, windowWidth]);
  return (
    <View ref={holder} style={styles.plain}>
      <Text
        type={TextClass.p3}
        isBold
        numberOfLines={1}
        adjustsFontSizeToFit
        role="heading"
        aria-level={1}
        style={[styles.title, { color }]}
      >
        {title}
      </Text>
      {superscript?.trim() ? (
        <Text type={TextClass.p6} style={[{ color }, title !== '' && styles.gap]}>
          {superscript}
        </Text>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  brand: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  motto: { letterSpacing: 0.2 },
  plain: { flexDirection: 'row', maxWidth: '100%' },
  title: { flexShrink: 1 },
  gap: { marginLeft: 2 },
});
