import { useEffect, useRef, useState } from 'react';
import { type LayoutRectangle, ScrollView, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  names: readonly string[];
  chosen: number;
  onChoose(index: number): void;
}

/** Where the tabs are wider than the screen, the chosen one is brought to the middle. */
export const PeriodTabs = ({ names, chosen, onChoose }: Props) => {
  const { primaryText } = useTheme().colors;
  const strip = useRef<ScrollView>(null);
  const [width, onLayout] = useComponentWidth();
  const [places, setPlaces] = useState<Record<number, LayoutRectangle>>({});
  const place = places[chosen];

  useEffect(() => {
    if (place) strip.current?.scrollTo({ x: Math.max(place.x + (place.width - width) / 2, 0) });
  }, [place, width]);

  return (
    <ScrollView
      ref={strip}
      role="tablist"
      horizontal
      showsHorizontalScrollIndicator={false}
      onLayout={onLayout}
      contentContainerStyle={styles.strip}
    >
      {names.map((name, index) => (
        <CvnPressableOpacity
          key={name}
          role="tab"
          aria-selected={index === chosen}
          onPress={() => onChoose(index)}
          onLayout={({ nativeEvent: { layout } }) => setPlaces((before) => ({ ...before, [index]: layout }))}
          style={[styles.tab, { borderColor: index === chosen ? primaryText : 'transparent' }]}
        >
          <Text type={TextClass.p4} boldness={TEXT_BOLDNESS.MEDIUM}>
            {name.toUpperCase()}
          </Text>
        </CvnPressableOpacity>
      ))}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  strip: { gap: spacingScale[5], paddingHorizontal: spacingScale.standard },
  tab: { paddingVertical: spacingScale[2], borderBottomWidth: 2 },
});
