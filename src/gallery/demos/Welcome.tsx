/*
 * Draws the greeting of the gallery: a bold line, a short guide and a button, centred from top to
 * bottom. It keeps no state, and what a press shows is up to the caller of showApp.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

export const Welcome = ({ showApp }: { showApp(): void }) => (
  <View style={styles.page}>
    <Text type={TextClass.p1} isBold>
      Welcome to the component gallery
    </Text>
    <Text type={TextClass.p3}>
      Each story draws one of the app's components with made-up data. Press its controls: what it calls shows
      in the log below.
    </Text>
    <Button title="Show the icons" onPress={showApp} />
  </View>
);

/**
 * The gap spaces the children, so none needs a margin.
 */
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: spacingScale.standard, padding: spacingScale.standard },
});
