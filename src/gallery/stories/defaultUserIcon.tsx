/*
 * Draws the default user icon large, with only a size, and small, where a 20 icon is set
 * explicitly for a size of 24.
 */
import { View } from 'react-native';
import { DefaultUserIcon } from '@/ui/widgets/DefaultUserIcon';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

export const defaultUserIcon: StoryGroup = {
  kind: 'DefaultUserIcon',
  decorators: [CenterView],
  stories: {
    'DefaultUserIcon (large)': () => (
      <View>
        <DefaultUserIcon size={180} />
      </View>
    ),
    'DefaultUserIcon (sm, custom icon)': () => (
      <View>
        <DefaultUserIcon size={24} iconSize={20} />
      </View>
    ),
  },
};
