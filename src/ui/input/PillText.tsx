import { useState } from 'react';
import { ScrollView } from 'react-native';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';

interface Props {
  text?: string;
  type: TextClass;
  isUppercase: boolean;
}

/** One line, which scrolls sideways where it is too long for the screen. */
export const PillText = ({ text, type, isUppercase }: Props) => {
  const [width, setWidth] = useState(0);
  const [textWidth, setTextWidth] = useState(0);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      // What scrolls must be within reach of the keyboard.
      tabIndex={textWidth > width + 1 ? 0 : undefined}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onContentSizeChange={setTextWidth}
      style={styles.scroller}
    >
      <Text type={type} style={isUppercase && styles.capitals}>
        {text}
      </Text>
    </ScrollView>
  );
};

const styles = {
  scroller: { flexGrow: 0, flexShrink: 1 },
  capitals: { textTransform: 'uppercase' },
} as const;
