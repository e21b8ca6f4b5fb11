/*
 * Renders the scrolling list of shortcuts, people and found items that goes with what is being
 * typed. The text arrives as a prop, is trimmed, and feeds both the item search and the local
 * filters for shortcuts and people. A tap is handed on to the parent's callbacks or to the
 * shortcut's own action, and no state is kept here. The search sections decide whether there is a
 * list at all: without them the shortcuts, people and footer stay away too.
 */
import { Fragment, type ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSelector } from 'react-redux';
import { comparable } from '@/base/comparable';
import { arePanesBeside } from '@/base/device/panes';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AlgoliaItemResultIndex, type ItemHit } from '@/domain/search/results';
import { AgentSuggestedPillList } from '@/features/agents/AgentSuggestedPillList';
import { PillStrip } from '@/features/agents/PillStrip';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { useSuggestions } from '@/features/members/useMembers';
import type { Agent } from '@/models/agent';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { Icon } from '@/ui/icons/Icon';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { findCollaborators } from './people';
import { NewItemSearchResultItem, SectionTitle } from './resultRows';
import { SHORTCUTS_DATA } from './shortcuts';
import { keyOf, titleOf, useItemSearch } from './useItemSearch';

const { FINDING, MESSAGE, SEARCH } = ChatItemContentType_Client;
const { CHATS, CHATS_OPEN } = AlgoliaItemResultIndex;

/**
 * Kept outside the component so that the search hook gets the same object on each render.
 */
const EVERYWHERE = { filters: {} };
const MIN_QUERY_LENGTH = 2;

interface Props {
  /** Plain text. */
  query: string;
  /**
   * When undefined it is treated like a question: searched once the query is long enough.
   */
  contentType?: ChatItemContentType_Client;
  isAskModal: boolean;
  /**
   * Stands below the last section, and so is not shown while there are no sections.
   */
  footer?: ReactNode;
  onAddMember(agent: Agent): void;
  onSelectItem(hit: ItemHit): void;
  onClose(): void;
}

/**
 * A search mode looks things up at any length, even with an empty query. Messages and findings are
 * not looked up. Anything else starts at two characters: "a" gives no search, "ab" does.
 */
const isSearched = (query: string, contentType: Props['contentType']) =>
  contentType === SEARCH ||
  (contentType !== MESSAGE && contentType !== FINDING && query.length >= MIN_QUERY_LENGTH);

/** What exists already that fits the composer's text: places in the app, people and items. */
export const NewItemBody = ({ contentType, isAskModal, footer, ...props }: Props) => {
  const styles = useStyles(getStyles);
  // Trimmed before it is measured, so " a " counts as one character and starts no search for a
  // question.
  const query = props.query.trim();
  const featureFlags = useFeatureFlags();
  const contacts = useSelector(myUserSelectors.contacts);
  // Shortcuts and people are offered in search mode and in the ask modal. Under a question
  // elsewhere the list holds found items and the footer.
  const leadsElsewhere = contentType === SEARCH || isAskModal;
  // A hook must run on each render, so the condition is passed in as an argument instead of
  // standing around the call.
  const suggested = useSuggestions(undefined, leadsElsewhere);
  // An empty string is a real query in search mode, so undefined is what says that nothing is to
  // be searched.
  const { sections, membersOf } = useItemSearch(
    isSearched(query, contentType) ? query : undefined,
    EVERYWHERE,
  );
  // Has to stay below the hooks, whose number and order may not change between renders.
  if (sections.length === 0) return null;

  const collaborators = leadsElsewhere ? findCollaborators({ suggested, contacts, query }) : [];
  const shortcuts = SHORTCUTS_DATA({ featureFlags }).filter(
    ({ text }) => leadsElsewhere && comparable(text).includes(comparable(query)),
  );

  /** Beside the tabs the composer may stay; elsewhere it lies over them. */
  const leaveBy = (way: () => void) => () => {
    // Asked at the moment of the press, not while rendering, so a layout that has changed since
    // then counts. The close goes out before the shortcut's own action.
    if (!arePanesBeside()) props.onClose();
    way();
  };

  // Taps reach the rows while the keyboard is open, instead of being spent on closing it; dragging
  // the list is what dismisses it.
  return (
    <ScrollView
      keyboardShouldPersistTaps="always"
      onScrollBeginDrag={() => Keyboard.dismiss()}
      style={styles.list}
    >
      {shortcuts.length > 0 && (
        <>
          <SectionTitle>{t('shortcuts')}</SectionTitle>
          <PillStrip contentContainerStyle={styles.strip}>
            {shortcuts.map(({ icon, text, onPress }) => (
              <CvnPressableOpacity key={text} onPress={leaveBy(onPress)} style={styles.shortcut}>
                <Icon type={icon} iconSize={14} />
                <Text type={TextClass.p5} isBold>
                  {text}
                </Text>
              </CvnPressableOpacity>
            ))}
          </PillStrip>
        </>
      )}
      {collaborators.length > 0 && (
        <>
          <SectionTitle>{t('collaborators')}</SectionTitle>
          <AgentSuggestedPillList
            agents={collaborators}
            onAgentPress={({ agent }) => props.onAddMember(agent)}
            contentContainerStyle={styles.strip}
          />
        </>
      )}
      {sections.map((section) => (
        <Fragment key={section.index}>
          <SectionTitle>{titleOf(section)}</SectionTitle>
          {section.hits.map((hit) => (
            <NewItemSearchResultItem
              key={keyOf(hit)}
              item={hit}
              members={membersOf(hit)}
              switchTitleAndBody={section.index === CHATS || section.index === CHATS_OPEN}
              onPress={props.onSelectItem}
            />
          ))}
        </Fragment>
      ))}
      {footer}
    </ScrollView>
  );
};

/**
 * Without flexGrow 0 a ScrollView fills the height it is given; this way a short list is only as
 * high as its rows. The const assertion keeps values such as 'center' as literal types, which the
 * style props require.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    list: { flexGrow: 0, backgroundColor: colors.primaryBackground },
    strip: { paddingHorizontal: spacingScale.small, gap: spacingScale[2] },
    shortcut: {
      minWidth: 64,
      alignItems: 'center',
      gap: spacingScale.tiny,
      padding: spacingScale[2],
      borderRadius: BORDER_RADIUS_MEDIUM,
      backgroundColor: colors.inputBackground,
    },
  }) as const;
