/*
 * Shows the impact button without a user, over a store whose impact totals are preset to a net of
 * 2300.
 */
import { View } from 'react-native';
import { UserImpactButton } from '../demos/UserImpactButton';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const userImpactButton: StoryGroup = {
  kind: 'UserImpactButton',
  decorators: [storeAndCentring({ IMPACT: { totals: { net: 2300 } } })],
  stories: {
    UserImpactButton: () => (
      <View>
        <UserImpactButton user={null} />
      </View>
    ),
  },
};
