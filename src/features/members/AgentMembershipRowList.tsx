/*
 * Draws agents as rows of a list and puts a role control on those for whom a membership is found.
 * Each row's membership is looked up by agent as the row is drawn, so agents and memberships can
 * arrive separately. The remaining list props are handed through to the list component, which the
 * caller may replace.
 */
import type { ComponentType } from 'react';
import { FlatList, type FlatListProps, type StyleProp, type ViewStyle } from 'react-native';
import { AGENT_PHOTO_SIZE, AgentRow, type AgentRowProps } from '@/features/agents/AgentRow';
import type { Agent } from '@/models/agent';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { ItemMembership } from '@/models/membership';
import { MemberRole } from './MemberRole';
import { RowPlaceholders } from './RowPlaceholders';
import { membershipOfAgent } from './roles';

interface AgentMembershipRowListProps
  extends Partial<FlatListProps<Agent>>,
    Pick<AgentRowProps, 'compact' | 'photoSize' | 'textClassName' | 'textClassDetail'> {
  /** Absent while they load. */
  agents?: readonly Agent[] | null;
  /**
   * Needed for the roles: without it no row gets a role control, even where its membership is
   * found.
   */
  itemIsrl?: ISRL | null;
  /** Where each row's role and anonymity are looked up. */
  memberships?: readonly ItemMembership[];
  editable?: boolean;
  onAgentPress?(pressed: { agent: Agent }): void;
  ListType?: ComponentType<FlatListProps<Agent>>;
  numShimmers?: number;
  showShimmers?: boolean;
  rowStyle?: StyleProp<ViewStyle>;
  rowStyleFirst?: StyleProp<ViewStyle>;
  _key?: string;
}

/** People with their roles in a case; compact, they stand side by side without them. */
export const AgentMembershipRowList = ({
  agents,
  itemIsrl,
  memberships,
  compact,
  editable = true,
  onAgentPress,
  ListType = FlatList,
  photoSize = AGENT_PHOTO_SIZE,
  textClassName,
  textClassDetail,
  numShimmers = 15,
  showShimmers = true,
  rowStyle,
  rowStyleFirst,
  _key,
  ...list
}: AgentMembershipRowListProps) => {
  // Members get another `clientGeneratedUuid` each time that they are fetched, and may have a menu open.
  const keyOf = ({ isrl, clientGeneratedUuid, id }: Agent) =>
    memberships ? isrlUtils.toString(isrl) : (clientGeneratedUuid ?? String(id));
  const renderRow = ({ item: agent, index }: { item: Agent; index: number }) => {
    // Stays undefined for contacts and suggestions, which are listed without memberships; such
    // rows have no role control.
    const membership = membershipOfAgent(memberships, agent);
    return (
      <AgentRow
        {...{ agent, compact, photoSize, textClassName, textClassDetail }}
        isAnonymous={membership?.isAnonymous}
        navOnPress={false}
        onPress={() => onAgentPress?.({ agent })}
        rightComponent={membership && itemIsrl && <MemberRole {...{ itemIsrl, membership, editable }} />}
        style={[rowStyle, index === 0 && rowStyleFirst]}
      />
    );
  };

  // The caller's list props are spread last and so win over those set here. Placeholders need
  // absent agents: undefined or null draws 15 of them by default, an empty array draws nothing.
  // Pass an empty array where nothing is loading.
  return (
    <ListType
      key={_key}
      data={agents}
      renderItem={renderRow}
      keyExtractor={keyOf}
      horizontal={compact}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode="on-drag"
      ListEmptyComponent={
        !agents && showShimmers ? <RowPlaceholders count={numShimmers} {...{ photoSize, compact }} /> : null
      }
      {...list}
    />
  );
};
