/*
 * Draws GradientIcon once with no props, so the story shows its defaults.
 */
import { View } from 'react-native';
import { GradientIcon } from '@/ui/widgets/GradientIcon';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const gradientIcon: StoryGroup = {
  kind: 'GradientIcon',
  decorators: [CenterView],
  stories: {
    'Plain GradientIcon': () => (
      <View>
        <GradientIcon />
      </View>
    ),
  },
};
