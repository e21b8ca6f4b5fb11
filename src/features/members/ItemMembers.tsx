/*
 * Shows the members of a case as a row of pills that opens into a search field with an editor
 * below. Members, suggestions and contacts come from hooks; one query narrows all three for the
 * editor, while the pills get the members whole. Presses on the row and calls through the ref
 * share one toggle, which lets the host answer before the panel changes. Done asks onDone first
 * and falls back to that toggle.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { OfMembers } from '@/domain/access/members';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { ShareBar } from '@/features/sharing/ShareBar';
import type { Agent } from '@/models/agent';
import { suffixSearch } from '@/models/agentSearch';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { useFocusEffectCustomAndroidNavBarColor } from '@/ui/card/useFocusEffectCustomAndroidNavBarColor';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useSyncedState } from '@/ui/hooks/state';
import { useFocusNet } from '@/ui/hooks/useFocusNet';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { TextInput, type TextInputHandle } from '@/ui/input/TextInput';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { useSinglePress } from '@/ui/press/doublePress';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { MemberEditor } from './MemberEditor';
import { MemberPills } from './MemberPills';
import { useContacts, useInvitation, useMembers, useSuggestions } from './useMembers';

export interface ItemMembersHandle {
  /** As a press on the header does. */
  toggle(to: { toggled: boolean }): void;
  /** Without asking the host, and without touching the field. */
  setShowFullScreen(isExpanded: boolean): void;
  /**
   * The query as of the last render: after setInputText the new text can be read here once the
   * panel has rendered again.
   */
  inputText: string;
  setInputText(text: string): void;
  focusInput(): void;
  blurInput(): void;
}

export interface ItemMembersProps extends Pick<OfMembers, 'minRole' | 'customMemberFilter'> {
  ref?: Ref<ItemMembersHandle>;
  itemIsrl: ISRL;
  editable?: boolean;
  /** Expanded. */
  showFullScreen?: boolean;
  /** True says that the host has dealt with it: the panel stays as it is. So also for `onDone`. */
  onToggle?(to: { toggled: boolean }): boolean | undefined;
  onDone?(): boolean | undefined;
  onAddMember?(added: { agent: Agent }): void;
  autoFocus?: boolean;
  showShareBar?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * One shared array, so the fallback keeps its identity from render to render.
 */
const NOBODY: Agent[] = [];

/**
 * Agents are compared by the string form of their isrl, since the same person can come as
 * different objects from the members, the suggestions and the contacts. With A a member and A and
 * B suggested, B is left.
 */
const nonMembers = (agents: Agent[], memberIsrls: string[]) =>
  agents.filter(({ isrl }) => !memberIsrls.includes(isrlUtils.toString(isrl)));

/** The members of a case in one line; expanded, the place where they are invited and given roles. */
export const ItemMembers = ({
  ref,
  itemIsrl,
  editable = true,
  showFullScreen = false,
  onToggle,
  onDone,
  onAddMember,
  minRole,
  customMemberFilter,
  autoFocus,
  showShareBar = true,
  style,
}: ItemMembersProps) => {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const field = useRef<TextInputHandle>(null);
  const [isExpanded, setIsExpanded] = useSyncedState(showFullScreen);
  const [query, setQuery] = useState('');
  const isManager = useSelector((state: AppState) =>
    Boolean(itemSettingSelectors.isManagerOrHigher(state, { itemIsrl })),
  );
  // Both are needed: a manager in a panel that isn't editable can't invite, nor can a plain member
  // in an editable one.
  const mayInvite = editable && isManager;

  const { members, memberships, memberIsrls } = useMembers({ itemIsrl, minRole, customMemberFilter });
  const suggested = useSuggestions(itemIsrl, mayInvite) ?? NOBODY;
  // The flag is true only when the panel is expanded for someone who may invite; the collapsed row
  // has no use for contacts.
  const { contacts, isPermitted } = useContacts(mayInvite && isExpanded);
  const invite = useSinglePress(useInvitation(itemIsrl, onAddMember));
  // Whoever is invited or removed takes the focus along with the row.
  const net = useFocusNet(isExpanded && memberIsrls.length);
  useFocusEffectCustomAndroidNavBarColor({
    color: colors.primaryBackground,
    colorDark: colors.black2Darker,
    enabled: isExpanded,
  });

  // Members are taken out before the search, so nobody is offered an invitation twice over.
  // Contacts stay undefined until they are there, and this must reach MemberEditor unchanged: it
  // draws placeholders for undefined, but nothing for an empty array.
  const found = {
    members: suffixSearch({ agents: members, query }),
    suggestions: suffixSearch({ agents: nonMembers(suggested, memberIsrls), query }),
    contacts: contacts && suffixSearch({ agents: nonMembers(contacts, memberIsrls), query }),
  };
  // Compared with false on purpose: an undefined answer isn't a refusal.
  const areContactsRefused = isPermitted === false;
  // For a manager whose contacts aren't refused, the editor needs at least one hit. A query with 0
  // members, 0 suggestions and contacts still undefined hides it, and the share bar with it.
  // Everyone else keeps the editor whatever the query, as it also holds the notes about
  // permissions.
  const hasEditor =
    isExpanded && (!isManager || areContactsRefused || Object.values(found).some((list) => list?.length));

  // A host that returns true from onToggle has taken over, and neither the state nor the focus is
  // touched. Otherwise the field is focused after a timeout, because it isn't mounted while the
  // panel is collapsed and the ref is still null at this moment. Collapsing empties the query,
  // which would go on narrowing the suggestions behind the pills.
  const toggle: ItemMembersHandle['toggle'] = ({ toggled }) => {
    if (onToggle?.({ toggled })) return;
    setIsExpanded(toggled);
    if (toggled) setTimeout(() => field.current?.focus());
    else setQuery('');
  };
  // Has no dependency list, so the handle is rebuilt with each render and its query and toggle
  // don't go stale.
  useImperativeHandle(ref, () => ({
    toggle,
    setShowFullScreen: setIsExpanded,
    inputText: query,
    setInputText: setQuery,
    focusInput: () => field.current?.focus(),
    blurInput: () => field.current?.blur(),
  }));

  // Undefined when the panel is already open or isn't editable. The header below uses that to
  // choose between a pressable row and a plain one, and the pills lose their add button.
  const expand = editable && !isExpanded ? () => toggle({ toggled: true }) : undefined;
  const icon = <Icon type={IconType.GROUP} iconSize={ICON_SIZE.MEDIUM} color={colors.blue} />;
  // Replaces the pills once expanded. Without editing there is a title instead of the field, so
  // the field's ref stays null and focusing does nothing. Done collapses the panel unless onDone
  // returns true.
  const search = (
    <>
      {editable ? (
        <TextInput
          ref={field}
          aria-label={t('search_name')}
          placeholder={`${t('search_name')}...`}
          value={query}
          onChangeText={setQuery}
          autoFocus={autoFocus}
          autoCorrect={false}
          style={styles.search}
        />
      ) : (
        <Text type={TextClass.p3} isBold style={styles.grows}>
          {t('members')}
        </Text>
      )}
      <CvnPressableOpacity hitSlop={LARGE_HIT_SLOP} onPress={() => onDone?.() || toggle({ toggled: false })}>
        <Text type={TextClass.p3} isBold style={styles.done}>
          {t('done')}
        </Text>
      </CvnPressableOpacity>
    </>
  );
  // Suggestions here are already free of members and narrowed by the query. The add button merely
  // expands the panel; inviting from this row happens by pressing a suggestion.
  const pills = (
    <MemberPills
      members={members}
      suggestions={found.suggestions}
      onInvite={invite}
      onAdd={mayInvite ? expand : undefined}
    />
  );

  return (
    <View ref={net} tabIndex={-1} style={[styles.panel, noOutline, isExpanded && styles.grows, style]}>
      {expand ? (
        // The whole row takes a press. It holds buttons, so for keys and screen readers its icon is the control.
        <Pressable accessible={false} tabIndex={-1} onPress={expand} style={styles.header}>
          <CvnPressableOpacity aria-label={t('members')} hitSlop={LARGE_HIT_SLOP} onPress={expand}>
            {icon}
          </CvnPressableOpacity>
          {pills}
        </Pressable>
      ) : (
        <View style={[styles.header, isExpanded && styles.expandedHeader]}>
          {icon}
          {isExpanded ? search : pills}
        </View>
      )}
      {hasEditor && (
        <MemberEditor
          {...found}
          {...{ itemIsrl, editable, mayInvite, memberships, areContactsRefused }}
          onInvite={invite}
        />
      )}
      {hasEditor && showShareBar && (
        <View style={[styles.shareBar, isKeyboardShowing && styles.aboveKeyboard]}>
          <ShareBar itemIsrl={itemIsrl} />
        </View>
      )}
    </View>
  );
};

/**
 * The panel's background comes before the host's style where they are joined, so a host can
 * replace it, as the popup does.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) =>
  ({
    panel: { backgroundColor: isDark ? colors.black2Darker : colors.primaryBackground },
    grows: { flex: 1 },
    // Room for the frame of the focus.
    search: { flex: 1, paddingHorizontal: spacingScale[2] },
    header: {
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[3],
      paddingHorizontal: spacingScale[5],
      borderBottomWidth: 1,
      borderBottomColor: colors.divider,
    },
    expandedHeader: { minHeight: 54 },
    done: { color: colors.blue },
    shareBar: { paddingVertical: spacingScale[3], borderTopWidth: 1, borderTopColor: colors.divider },
    aboveKeyboard: { paddingBottom: spacingScale.standard },
  }) as const;
