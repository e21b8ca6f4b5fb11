/*
 * Shows agents as pills and as membership rows. The list stories join two arrays built from the
 * same agents: the agents themselves and a membership for each, made from raw API data. Both carry
 * the agent's id, and the memberships name the same item that the list is given. A further story
 * draws a single row with a role control on its right.
 */
import { StyleSheet, View } from 'react-native';
import { ClassId } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { AgentPill } from '@/features/agents/AgentPill';
import { AgentRow } from '@/features/agents/AgentRow';
import { AgentMembershipRowList } from '@/features/members/AgentMembershipRowList';
import type { Agent } from '@/models/agent';
import { ItemMembership } from '@/models/membership';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { storeAndCentring } from '../kit/decorators';
import { Fill } from '../kit/frames';
import type { StoryGroup } from '../kit/story';
import { itemIsrlOf } from '../mocks/identifiers';
import { firstMember, mockGroup, secondMember, thirdMember } from '../mocks/people';

/**
 * Used for a user and a group alike. The close icon is only drawn: no press handler is attached to
 * it.
 */
const pill = (agent: Agent) => () => (
  <View>
    <AgentPill
      agent={agent}
      rightComponent={
        <View style={styles.close}>
          <Icon type={IconType.CLOSE} iconSize={9} />
        </View>
      }
    />
  </View>
);

export const agentPill: StoryGroup = {
  kind: 'AgentPill',
  decorators: [storeAndCentring()],
  stories: { 'AgentPill User': pill(firstMember), 'AgentPill Group': pill(mockGroup) },
};

/**
 * Used by the memberships and by the list's itemIsrl, so changing it here keeps both on one item.
 */
const ITEM_UUID = 'e4b7a1c95d2f4680b3c8f01a7d6e2954';
const agents = [firstMember, secondMember, mockGroup];

/**
 * Goes through fromApiData, hence the snake_case keys. The index keeps ids apart: the three agents
 * get memberships 88387, 88388 and 88389, and phone ids 1, 2 and 3. It is also the last digit of
 * the phone number, so an eleventh agent would make that number one digit too long.
 */
const memberships = agents.map((agent, index) =>
  ItemMembership.fromApiData({
    id: 88387 + index,
    object_id: agent.id,
    member_id: agent.id,
    class_id: ClassId.USER,
    membership_source: 'DI',
    role: 'COL',
    status: 'I',
    item_object_id: ITEM_UUID,
    member: {
      id: agent.id,
      full_name: `Test member${agent.id}`,
      professional_name: `Dr. Test member${agent.id}`,
      phone_numbers: [{ id: index + 1, phone_number: `+1201555019${index}`, status: 'V', primary: true }],
      is_cases_user: true,
    },
  }),
);

/**
 * Left out, compact is passed as undefined, so the full story relies on the list's own default.
 */
const list = (compact?: boolean) => () => (
  <Fill>
    <AgentMembershipRowList
      agents={agents}
      memberships={memberships}
      itemIsrl={itemIsrlOf(ITEM_UUID)}
      compact={compact}
    />
  </Fill>
);

/**
 * The last story bypasses the list and draws AgentRow itself, with text and a chevron that have no
 * handler.
 */
export const memberList: StoryGroup = {
  kind: 'AgentMembershipRowList',
  decorators: [storeAndCentring()],
  stories: {
    'AgentMembershipRowList Full': list(),
    'AgentMembershipRowList Compact': list(true),
    'AgentMembershipRowList Memberships': () => (
      <Fill>
        <AgentRow
          agent={thirdMember}
          style={styles.narrow}
          rightComponent={
            <View style={styles.role}>
              <Text type={TextClass.p5}>Collaborator</Text>
              <Icon type={IconType.CHEVRON_DOWN} />
            </View>
          }
        />
      </Fill>
    ),
  },
};

/**
 * The maximum width keeps the single row narrow on wide screens, while it can still shrink on
 * small ones.
 */
const styles = StyleSheet.create({
  close: { marginStart: spacingScale[1] },
  narrow: { maxWidth: 350 },
  role: { flexDirection: 'row', alignItems: 'center' },
});
