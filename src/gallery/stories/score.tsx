/*
 * Draws one SVG score of 4.5 out of 10 with an explicit duration of 1000, alone in the centre.
 */
import { View } from 'react-native';
import { ScoreComponent, ScoreType } from '@/ui/score/ScoreComponent';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const score: StoryGroup = {
  kind: 'Score',
  decorators: [CenterView],
  stories: {
    'First example': () => (
      <View>
        <ScoreComponent scoreType={ScoreType.SVG} score={4.5} maxScore={10} duration={1000} />
      </View>
    ),
  },
};
