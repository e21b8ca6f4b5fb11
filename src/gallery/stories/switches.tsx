/*
 * Shows the anonymity toggle and the tick row, each in a short form and with long text to reveal
 * how it wraps. Tick rows are controlled from outside, so a small wrapper keeps their state; the
 * toggles are given only a starting value or a handler.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { AnonymityToggle } from '@/ui/widgets/AnonymityToggle';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { TickRow } from '@/ui/widgets/TickRow';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';
import { LONG_TEXT, LONG_TITLE } from './longTexts';

/**
 * Every instance has its own state, so ticking one row in the story leaves the other as it was.
 */
const TickDemo = ({ title, subtext }: { title: string; subtext?: string }) => {
  const [isOn, setIsOn] = useState(false);
  return <TickRow isOn={isOn} title={title} subtext={subtext} onPress={() => setIsOn(!isOn)} />;
};

export const switches: StoryGroup = {
  kind: 'Switches and boxes',
  decorators: [CenterView],
  stories: {
    // The first toggle logs its presses; the second has no handler and starts out anonymous.
    AnonymityToggle: () => (
      <View style={styles.column}>
        <AnonymityToggle onAnonymityPress={action('onAnonymityPress')} />
        <Divider type={DividerType.Horizontal} />
        <AnonymityToggle defaultAnonymity text={LONG_TITLE} />
      </View>
    ),
    TickRow: () => (
      <View style={styles.column}>
        <TickDemo title="Short" />
        <TickDemo title={LONG_TITLE} subtext={LONG_TEXT} />
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  column: { alignSelf: 'stretch', gap: spacingScale[2], padding: spacingScale.standard },
});
