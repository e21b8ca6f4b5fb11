/*
 * Lists the logged actions in a strip of fixed height that scrolls, each with its name and, if
 * there are any, its details.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { useActionLog } from './actionLog';

/** What the components of the story have called. */
export const ActionLog = () => {
  const { divider, secondaryBackground } = useTheme().colors;
  // The id of an entry is its key, so repeated equal calls stay separate.
  const actions = useActionLog();
  return (
    <ScrollView
      role="log"
      aria-label="Actions"
      tabIndex={0}
      style={[styles.log, { backgroundColor: secondaryBackground, borderTopColor: divider }]}
      contentContainerStyle={styles.lines}
    >
      {actions.map(({ id, name, details }) => (
        <Text key={id} type={TextClass.p5}>
          {details ? `${name}: ${details}` : name}
        </Text>
      ))}
    </ScrollView>
  );
};

/**
 * Neither grows nor shrinks, so the strip keeps its height however many entries it holds.
 */
const styles = StyleSheet.create({
  log: { flexGrow: 0, flexShrink: 0, height: 72, borderTopWidth: 1 },
  lines: { paddingHorizontal: spacingScale[3], paddingVertical: spacingScale[2], gap: spacingScale[0] },
});
