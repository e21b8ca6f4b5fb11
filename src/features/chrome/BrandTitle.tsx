/*
 * Draws the product's symbol beside two lines of text, the name above the motto, as one level 1
 * heading. The given color reaches the symbol and the name, while the motto is drawn with a
 * gradient instead.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { NAV_TITLE_CVN_SYMBOL_SIZE, NAV_TITLE_CVN_SYMBOL_STROKE_WIDTH } from './headerSizes';

/**
 * Both texts are looked up once, as the module loads, so rendering again doesn't translate them
 * again.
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

const styles = StyleSheet.create({
  brand: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  motto: { letterSpacing: 0.2 },
});
