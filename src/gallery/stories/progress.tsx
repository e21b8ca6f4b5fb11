/*
 * Shows progress bars, animated dots and the ovals indicator. The bars take their progress from
 * the seeded store, while the ovals are driven by local state and a button.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { AnimatedDots } from '@/ui/progress/AnimatedDots';
import { LinearProgressBar } from '@/ui/progress/LinearProgressBar';
import { LoadingIndicatorOvals } from '@/ui/progress/LoadingIndicatorOvals';
import { action } from '../kit/actionLog';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

/**
 * One entry per panel: main has a running counter and no fixed share, detail has no counter and a
 * fixed 0.6. The second bar asks for detail by name.
 */
const state = {
  PROGRESS: {
    main: { progressBarCounter: 1, fixedProgressPercent: 0 },
    detail: { progressBarCounter: 0, fixedProgressPercent: 0.6 },
  },
};

const OvalsDemo = () => {
  // Goes from false to true and is not set back, so the ending can be replayed only by mounting
  // the demo afresh.
  const [isEnding, setIsEnding] = useState(false);
  return (
    <View>
      <View style={styles.ovals}>
        <LoadingIndicatorOvals startEndAnimation={isEnding} onAnimationsEnd={action('onAnimationsEnd')} />
      </View>
      <Button title="Finish" onPress={() => setIsEnding(true)} />
    </View>
  );
};

export const progress: StoryGroup = {
  kind: 'Progress',
  decorators: [storeAndCentring(state)],
  stories: {
    'Bars and dots': () => (
      <View style={styles.bars}>
        <LinearProgressBar />
        <LinearProgressBar panel="detail" height={6} />
        <AnimatedDots dotsCount={3} />
      </View>
    ),
    LoadingIndicatorOvals: () => <OvalsDemo />,
  },
};

const styles = StyleSheet.create({
  bars: { alignSelf: 'stretch', gap: spacingScale.standard, padding: spacingScale.standard },
  ovals: { height: 320, justifyContent: 'center' },
});
