/*
 * Draws AgentMention three times: from a whole agent, from an isrl alone, and with no props at
 * all. The decorator is given knowing(mockUser), so the isrl in the second story belongs to a user
 * the state was built for.
 */
import { View } from 'react-native';
import { ClassId } from '@/base/enums';
import { AgentMention } from '@/features/agents/AgentMention';
import { createAgentIsrl } from '@/models/agent';
import { User } from '@/models/user';
import { storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { knowing, mockUser } from '../mocks/people';

/**
 * Not passed to the decorator, so the first story depends on the prop alone.
 */
const agentData = User.fromJS({
  clientGeneratedUuid: 'agentdata',
  fullName: 'Agent Data',
  isrl: createAgentIsrl(ClassId.USER, 2),
});

export const agentMention: StoryGroup = {
  kind: 'AgentMention',
  decorators: [storeAndCentring(knowing(mockUser))],
  stories: {
    'Agent from Agent Data': () => (
      <View>
        <AgentMention agent={agentData} />
      </View>
    ),
    'Agent from store': () => (
      <View>
        <AgentMention agentIsrl={mockUser.isrl} />
      </View>
    ),
    'Missing required props': () => (
      <View>
        <AgentMention />
      </View>
    ),
  },
};
