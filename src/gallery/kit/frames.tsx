import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** For what takes all the room that it is given. */
export const Fill = ({ children }: { children: ReactNode }) => <View style={styles.fill}>{children}</View>;

/** For a screen, which is handed the navigation of the story's own stack. */
export const AsScreen = ({ draw }: { draw(navigation: NavigationProp<ParamListBase>): ReactNode }) => (
  <Fill>{draw(useNavigation())}</Fill>
);

const styles = StyleSheet.create({ fill: { flex: 1, width: '100%' } });
