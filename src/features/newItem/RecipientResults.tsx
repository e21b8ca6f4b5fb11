/*
 * Lists, in one scrolling view, suggested people, found items and then contacts for the text typed
 * into a field. The parent supplies the people already chosen for that text, and the items are
 * searched for here. Contacts are the list's data and are rendered as they scroll into view, while
 * everything above them forms its header. Taps are reported through onAdd and onSelect.
 */
import { Fragment } from 'react';
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { getExcludedQueryValue } from '@/base/text';
import { AlgoliaItemResultIndex, type ItemHit } from '@/domain/search/results';
import { AgentRow } from '@/features/agents/AgentRow';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ContactsRefused } from '@/features/members/ContactsRefused';
import type { Agent } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';
import { TextClass } from '@/ui/text/textClasses';
import { SearchResultItem, SectionTitle } from './resultRows';
import { keyOf, titleOf, useItemSearch } from './useItemSearch';

const { CHATS, CHATS_OPEN, ITEMS_LIMITED, PACKS } = AlgoliaItemResultIndex;

/**
 * Both scopes live outside the component, so the search hook gets the same object on each render.
 */
const FOR_CLINICIANS = { indexFilters: [getExcludedQueryValue({ val: PACKS })] };
const FOR_CONSUMERS = { indexFilters: [ITEMS_LIMITED, CHATS, CHATS_OPEN] };

interface Props {
  text: string;
  /**
   * Shown once something is typed; with an empty field they are left out.
   */
  suggestions: readonly Agent[];
  contacts: readonly Agent[];
  areContactsRefused: boolean;
  onAdd(agent: Agent): void;
  onSelect(hit: ItemHit): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Serves as the key both in the list and among the suggestions.
 */
const idOf = ({ isrl }: Agent) => isrlUtils.toString(isrl);

/** The people and items that fit what is typed into the To-field. */
export const RecipientResults = ({ text, suggestions, contacts, areContactsRefused, ...props }: Props) => {
  const scope = useFeatureFlags().APP_CONSUMER ? FOR_CONSUMERS : FOR_CLINICIANS;
  // Text of nothing but spaces starts no search; any other text is passed on untrimmed.
  const { sections, membersOf } = useItemSearch(text.trim() ? text : undefined, scope);

  // Shared by suggestions and contacts. The row's own navigation is off, so that a press adds the
  // person.
  const personRow = (agent: Agent) => (
    <AgentRow
      key={idOf(agent)}
      agent={agent}
      navOnPress={false}
      photoSize={28}
      textClassName={TextClass.p4}
      textClassDetail={TextClass.p5}
      onPress={() => props.onAdd(agent)}
      style={styles.person}
    />
  );

  // Passed as an element, not as a component made while rendering, which React would mount anew
  // each time. The contacts title also appears when access was refused, so that the notice has its
  // heading.
  const aboveContacts = (
    <>
      {text !== '' && suggestions.length > 0 && (
        <>
          <SectionTitle>{t('suggested')}</SectionTitle>
          {suggestions.map(personRow)}
        </>
      )}
      {sections.map((section) => (
        <Fragment key={section.index}>
          <SectionTitle>{titleOf(section)}</SectionTitle>
          {section.hits.map((hit) => (
            <SearchResultItem key={keyOf(hit)} item={hit} members={membersOf(hit)} onPress={props.onSelect} />
          ))}
        </Fragment>
      ))}
      {(contacts.length > 0 || areContactsRefused) && <SectionTitle>{t('contacts')}</SectionTitle>}
      {areContactsRefused && <ContactsRefused />}
    </>
  );

  return (
    <FlatList
      data={contacts}
      keyExtractor={idOf}
      renderItem={({ item }) => personRow(item)}
      ListHeaderComponent={aboveContacts}
      keyboardShouldPersistTaps="always"
      style={props.style}
    />
  );
};

const styles = StyleSheet.create({
  person: { minHeight: 44, paddingHorizontal: spacingScale.small, paddingVertical: spacingScale.tiny },
});
