/*
 * Catches what its children throw while rendering and draws a message in their place. React passes
 * the error to getDerivedStateFromError, and the render that follows finds it in the state.
 */
import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

interface State {
  error?: unknown;
}

/** A story that cannot be drawn says why, and leaves the gallery as it is. */
export class StoryBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = {};

  static getDerivedStateFromError(error: unknown): State {
    // A thrown undefined would look like no error to render, so it is replaced by a text, as is
    // null.
    return { error: error ?? 'unknown' };
  }

  override render() {
    const { error } = this.state;
    if (error === undefined) return this.props.children;
    return (
      <View role="alert" style={styles.message}>
        <Text type={TextClass.p3} isBold>
          This story failed
        </Text>
        <Text type={TextClass.p4} selectable>
          {String(error)}
        </Text>
      </View>
    );
  }
}

const styles = StyleSheet.create({ message: { padding: spacingScale.standard, gap: spacingScale[2] } });
