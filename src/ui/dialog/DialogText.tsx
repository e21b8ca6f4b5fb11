import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** The text of a dialog. A long one scrolls, also by keyboard, so that the buttons stay in view. */
export const DialogText = ({ children }: { children: ReactNode }) => {
  const [room, setRoom] = useState(0);
  const [needed, setNeeded] = useState(0);
  return (
    <ScrollView
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      onContentSizeChange={(_width, height) => setNeeded(height)}
      tabIndex={needed > room + 1 ? 0 : undefined}
      style={styles.text}
    >
      {children}
    </ScrollView>
  );
};

const styles = StyleSheet.create({ text: { flexGrow: 0, flexShrink: 1 } });
