/*
 * Shows ContentPill with plain text, a gradient, its own text element, and extra elements on
 * either side. One helper supplies the wrapper and default text, and each story adds only the
 * props it is about.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { ContentPill } from '@/ui/widgets/ContentPill';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

/**
 * The props are spread after the default text, so a story that passes text replaces it.
 */
const pill = (props?: Partial<ComponentProps<typeof ContentPill>>) => (): ReactNode => (
  <View>
    <ContentPill text="Pill Text" {...props} />
  </View>
);

/**
 * Must stay above the stories: square() runs while their object is being built, so a later
 * constant would throw on load.
 */
const styles = StyleSheet.create({
  square: { width: 10, height: 10, borderRadius: BORDER_RADIUS_SMALL, backgroundColor: 'red' },
});

/**
 * The extra style comes last in the array and wins over the base where both set a value.
 */
const square = (style?: object) => <View style={[styles.square, style]} />;

export const contentPill: StoryGroup = {
  kind: 'ContentPill',
  decorators: [CenterView],
  stories: {
    'ContentPill (basic text)': pill(),
    'ContentPill (gradient)': pill({ useGradient: true }),
    'ContentPill (custom text element)': pill({ textElement: <Text>Pill Text</Text> }),
    'ContentPill (left element)': pill({ leftElement: square() }),
    'ContentPill (right element)': pill({ rightElement: square() }),
    'ContentPill (left, right elements)': pill({
      leftElement: square({ marginRight: 4 }),
      rightElement: <Text style={{ color: 'white', marginLeft: 4 }}>1</Text>,
    }),
  },
};
