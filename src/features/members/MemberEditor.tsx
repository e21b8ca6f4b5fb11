/*
 * Lays out the expanded panel as one scrolling list: contacts are its rows, and members,
 * suggestions and notes form its header. The lists arrive already searched, and presses go to the
 * member's profile or to the invitation. What appears depends on whether the user may invite and
 * whether access to the contacts was refused.
 */
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import type { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import type { ItemMembership } from '@/models/membership';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AgentMembershipRowList } from './AgentMembershipRowList';
import { ContactsRefused } from './ContactsRefused';
import { openMemberProfile } from './memberProfile';
import { useMemberRefresh } from './useMembers';

interface Props {
  itemIsrl: ISRL;
  editable: boolean;
  mayInvite: boolean;
  members: readonly Agent[];
  memberships?: readonly ItemMembership[];
  suggestions: readonly Agent[];
  /** Absent while they load. */
  contacts?: readonly Agent[];
  /**
   * Matters just for those who may invite; others see neither the refusal nor the contacts
   * heading.
   */
  areContactsRefused: boolean;
  onInvite(pressed: { agent: Agent }): void;
}

const PHOTO_SIZE = 50;
const ROWS = { photoSize: PHOTO_SIZE, textClassName: TextClass.p4, textClassDetail: TextClass.p5 };

const Heading = ({ text }: { text: StringKey }) => (
  <Text type={TextClass.p4} isBold role="heading" aria-level={2} style={styles.heading}>
    {t(text)}
  </Text>
);

/** The members with their roles, and below them whoever could be invited. */
export const MemberEditor = ({
  itemIsrl,
  editable,
  mayInvite,
  members,
  memberships,
  suggestions,
  contacts,
  areContactsRefused,
  onInvite,
}: Props) => {
  const refresh = useMemberRefresh(itemIsrl);

  // Given to the contact list as its header, so that all of it scrolls together with the contacts.
  // The members get the memberships and so show roles; suggestions stand side by side and get
  // none. Someone who may edit but not invite finds the note on permissions in place of
  // suggestions and contacts.
  const aboveContacts = (
    <>
      {members.length > 0 && (
        <AgentMembershipRowList
          {...ROWS}
          {...{ itemIsrl, memberships, editable }}
          agents={members}
          onAgentPress={openMemberProfile}
          rowStyle={styles.row}
        />
      )}
      {mayInvite && suggestions.length > 0 && (
        <>
          <Heading text="suggested" />
          <AgentMembershipRowList
            compact
            agents={suggestions}
            photoSize={PHOTO_SIZE}
            onAgentPress={onInvite}
            contentContainerStyle={styles.suggestions}
          />
        </>
      )}
      {mayInvite && <Heading text="contacts" />}
      {mayInvite && areContactsRefused && <ContactsRefused />}
      {editable && !mayInvite && (
        <Text type={TextClass.p4} style={styles.note}>
          {t('manager_permissions_text')}
        </Text>
      )}
    </>
  );

  // The empty array is there to keep placeholders away: contacts left undefined mean loading and
  // draw them, which would never end for someone who can't invite or has refused access. The list
  // itself is still rendered then, since its header carries everything else.
  return (
    <AgentMembershipRowList
      {...ROWS}
      agents={mayInvite && !areContactsRefused ? contacts : []}
      onAgentPress={onInvite}
      rowStyle={styles.row}
      ListHeaderComponent={aboveContacts}
      refreshControl={<PullToRefresh {...refresh} buttonStyle={styles.refresh} />}
      contentContainerStyle={styles.content}
    />
  );
};

/**
 * Rows of members and contacts share the row style, so both line up with the headings at the same
 * side spacing.
 */
const styles = StyleSheet.create({
  content: { paddingVertical: spacingScale[3] },
  // In the middle it would lie on the first name.
  refresh: { alignSelf: 'flex-end', right: spacingScale[4] },
  row: { paddingHorizontal: spacingScale[5], paddingVertical: 5 },
  heading: {
    marginHorizontal: spacingScale[5],
    marginTop: spacingScale.small,
    marginBottom: spacingScale[2],
  },
  suggestions: { gap: spacingScale[5], paddingHorizontal: spacingScale[5] },
  note: { margin: spacingScale[5], fontStyle: 'italic' },
});
