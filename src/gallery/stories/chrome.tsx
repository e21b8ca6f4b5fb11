/*
 * Gathers the parts that surround a screen: headers, action bars, the chat widget and the side
 * menu. Each story places several variants of one part together, or one long part in a scroll
 * view. Only CenterView wraps them, so no mock store is set up here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ChatWidget } from '@/features/chat/ChatWidget';
import { ActionBar } from '@/features/chrome/ActionBar';
import { NavHeader } from '@/features/chrome/NavHeader';
import { Settings } from '@/features/menu/Settings';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TITLE } from './longTexts';

export const chrome: StoryGroup = {
  kind: 'Around the screens',
  decorators: [CenterView],
  stories: {
    // Covers no title, a short title, one too long for the bar with a superscript, and a modal
    // header. The left side is hidden in the first and the right side in the last.
    NavHeader: () => (
      <View style={styles.column}>
        <NavHeader showLeft={false} />
        <NavHeader title="Account setup" />
        <NavHeader title={LONG_TITLE} titleSuperscript="beta" />
        <NavHeader title="Terms" isModal showRight={false} />
      </View>
    ),
    // The same tab in both bars, so the compact flag is the only difference.
    ActionBar: () => (
      <View style={[styles.column, styles.padded]}>
        <ActionBar tabName="HomeTab" isCompact={false} />
        <ActionBar tabName="HomeTab" isCompact />
      </View>
    ),
    // The first widget leaves the count out and the second has 3 new items.
    ChatWidget: () => (
      <View style={styles.widgets}>
        <ChatWidget onPress={action('onPress')} />
        <ChatWidget newItemsCount={3} onPress={action('onPress')} />
      </View>
    ),
    'Side menu': () => (
      <ScrollView style={styles.column} contentContainerStyle={styles.padded}>
        <Settings analyticsLocation="gallery" />
      </ScrollView>
    ),
  },
};

/**
 * Stretching overrides the alignment set by the parent, so headers and bars get the full width
 * instead of shrinking to their content.
 */
const styles = StyleSheet.create({
  column: { alignSelf: 'stretch', gap: spacingScale.standard },
  padded: { padding: spacingScale.standard },
  widgets: { flexDirection: 'row', gap: spacingScale.standard },
});
