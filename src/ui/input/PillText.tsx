/*
 * Renders a pill's label in a sideways scroller; capitals are a matter of style, so `text` itself
 * stays as given.
 */
import { ScrollView } from 'react-native';
import { useScrollStop } from '@/ui/hooks/useScrollStop';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';

interface Props {
  text?: string;
  type: TextClass;
  isUppercase: boolean;
}

/** One line, which scrolls sideways where it is too long for the screen. */
export const PillText = ({ text, type, isUppercase }: Props) => (
  <ScrollView
    {...useScrollStop('width')}
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.scroller}
  >
    <Text type={type} style={isUppercase && styles.capitals}>
      {text}
    </Text>
  </ScrollView>
);

/**
 * Without growth a short text keeps its pill short; shrinking keeps a long one inside the pill.
 */
const styles = {
  scroller: { flexGrow: 0, flexShrink: 1 },
  capitals: { textTransform: 'uppercase' },
} as const;
