/*
 * Shows the signed-in user's photo, name and fields as rows, followed by the rows that lead out of
 * the account. The user comes from the store, is asked for anew on mount, and flows through
 * `rowOf` into each field row. Pressing such a row opens the one editor held by `useFieldEditor`,
 * while a press on the ground around the rows closes it. The account rows hold no field: they
 * track the press and open a modal.
 */
import { type ReactNode, useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { EDIT_PROFILE_DEACTIVATE, EDIT_PROFILE_LOGOUT } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { SIZE_XLARGE } from '@/features/agents/AgentPhoto';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { type ApiField, getUserFieldTitle } from '@/features/profileEditor/fields';
import { API_FIELDS, User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { getDetailPanel } from '@/runtime/progress/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { columnStyle } from '@/ui/card/column';
import { useInsets } from '@/ui/hooks/useInsets';
import { noOutline } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { EditableTextField } from './EditableTextField';
import { EmailVerificationNotice } from './EmailVerificationNotice';
import { ChangePhotoButton, ProfilePhoto } from './ProfilePhoto';
import { PROFILE_FIELDS_PRIVATE, textOfField, useFieldEditor } from './useFieldEditor';

/**
 * The flags decide which rows exist, not just how they look. With `APP_CONSUMER` on and
 * `PROFILE_EDIT_COMMUNITY` off, the list is full name, about and specialties; with both the other
 * way round, association, role and community stand between about and specialties.
 */
const PROFILE_FIELDS_GENERAL = (flags: ReturnType<typeof useFeatureFlags>): ApiField[] => [
  API_FIELDS.FULL_NAME,
  API_FIELDS.ABOUT,
  ...(flags.APP_CONSUMER ? [] : [API_FIELDS.ASSOCIATION, API_FIELDS.ROLE]),
  ...(flags.PROFILE_EDIT_COMMUNITY ? [API_FIELDS.COMMUNITY] : []),
  API_FIELDS.SPECIALTIES,
];

/**
 * `as const` keeps the colours and routes as literal types, so that `colors[color]` and
 * `navigate(route)` are checked by the compiler; as plain strings they would not be.
 */
const ACCOUNT_ACTIONS = [
  { label: 'profile_logout', color: 'blue', event: EDIT_PROFILE_LOGOUT, route: 'LogoutModal' },
  { label: 'profile_deactivate', color: 'red', event: EDIT_PROFILE_DEACTIVATE, route: 'DeactivateModal' },
] as const;

const Section = ({ title, children }: { title: string; children: ReactNode }) => {
  const color = useTheme().colors.gray2;
  return (
    <View style={styles.section}>
      <Text
        type={TextClass.h7}
        boldness={TEXT_BOLDNESS.MEDIUM}
        role="heading"
        aria-level={3}
        style={[styles.title, { color }]}
      >
        {title}
      </Text>
      {children}
    </View>
  );
};

/** The signed-in user's fields, each with its editor, and the ways out of the account. */
export const EditProfileScreen = () => {
  const dispatch = useDispatch();
  const { colors } = useTheme();
  const { bottom } = useInsets();
  const flags = useFeatureFlags();
  const user = useSelector(myUserSelectors.getUser);
  // The rows, the ground and the photo button share this one editor: whichever calls `open` or
  // `close` acts on the same `editor` element, which is rendered at the end of the screen.
  const { open, close, editor } = useFieldEditor(user);

  // The screen draws at once with the user already in the store, and the rows follow when the
  // store changes. As `dispatch` keeps its identity, this runs once per mount and not after each
  // edit.
  useEffect(() => {
    dispatch(myUserActions.getUser());
  }, [dispatch]);

  // The field is the key, so it may stand only once within a section. Only the email row gets a
  // child, and the notice decides for itself whether it shows anything.
  const rowOf = (field: ApiField) => (
    <EditableTextField
      key={field}
      title={getUserFieldTitle(field)}
      value={textOfField(field, user)}
      onPress={() => open(field)}
    >
      {field === API_FIELDS.EMAIL && <EmailVerificationNotice />}
    </EditableTextField>
  );

  // `handled` lets a tap reach a row or the ground while the keyboard is up, instead of being
  // spent on dismissing it. The editor stands beside the scroll view, not inside it: it does not
  // scroll away with the rows, and a press within it does not reach the ground's `close`.
  return (
    <BackgroundScreen panel={getDetailPanel()}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.filling}>
        <Pressable {...AROUND_CONTROLS} onPress={close} style={[styles.filling, styles.ground, noOutline]}>
          <View style={[columnStyle, { paddingBottom: bottom + spacingScale.standard }]}>
            <View style={styles.header}>
              <ProfilePhoto user={user} size={SIZE_XLARGE}>
                <ChangePhotoButton user={user} onLaunch={close} />
              </ProfilePhoto>
              <Text type={TextClass.h4} role="heading" aria-level={2} style={styles.name}>
                {User.getPreferredName({ user })}
              </Text>
            </View>
            <Section title={t('profile_general_title')}>{PROFILE_FIELDS_GENERAL(flags).map(rowOf)}</Section>
            <Section title={t('profile_personal_title')}>{PROFILE_FIELDS_PRIVATE.map(rowOf)}</Section>
            <Section title={t('profile_account_title')}>
              {ACCOUNT_ACTIONS.map(({ label, color, event, route }) => (
                <EditableTextField
                  key={route}
                  value={t(label)}
                  valueStyle={{ color: colors[color] }}
                  onPress={() => {
                    // Only the press is tracked here. The account itself is untouched until the
                    // modal that opens next does its work, so this event does not mean that
                    // somebody has logged out or deactivated.
                    track(event, ANALYTICS_ACTION_EVENTS.CLICKED);
                    MainNavigationService.navigate(route);
                  }}
                />
              ))}
            </Section>
          </View>
        </Pressable>
      </ScrollView>
      {editor}
    </BackgroundScreen>
  );
};

/**
 * `filling` is on both the scroll content and the ground, so a press below the last row still
 * lands on the ground when the rows are shorter than the screen. `cursor: 'auto'` keeps the whole
 * ground from looking like a button on the web. The gap of 1 lets a thin line of the ground show
 * between rows.
 */
const styles = StyleSheet.create({
  filling: { flexGrow: 1 },
  ground: { cursor: 'auto' },
  header: { alignItems: 'center', gap: spacingScale[3], padding: spacingScale.standard, paddingBottom: 0 },
  name: { textAlign: 'center', maxWidth: '100%' },
  section: { marginTop: spacingScale.standard, gap: 1 },
  title: { paddingHorizontal: spacingScale.standard, paddingBottom: spacingScale[2] },
});
