/*
 * Draws the menu and connects it to the store: useViewer gathers who is looking, visibleSections
 * turns that and the host's toggles into sections, and each entry becomes a row. A press runs the
 * entry's own open with the same viewer, then analytics, then the host's callback. Balance,
 * profile and availability switch stand outside the sections, so each has its own condition here.
 * The balance request is sent by small components that draw nothing, because the moment to send it
 * depends on where the menu is hosted.
 */
import { DrawerStatusContext } from '@react-navigation/drawer';
import { NavigationContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { impactSummaryActions } from '@/domain/economy/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { isOnboarding } from '@/domain/onboarding/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { DrawerStatus } from '@/navigation/service';
import { codeEnvironment } from '@/runtime/appInfo/persistedSelectors';
import { loggedIn } from '@/runtime/auth/selectors';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { AvailabilitySwitch } from './AvailabilitySwitch';
import { MenuFooter } from './MenuFooter';
import { MenuProfile } from './MenuProfile';
import { MenuItem, type MenuToggles } from './menuItems';
import { isInternal, isSwitchedOn, type MenuEntry, type Viewer, visibleSections } from './menuSections';

/**
 * Hooks run inside the object literal, so all of them must stay unconditional; guarding one with
 * isLoggedIn would change the hook order between renders. isOnboarded needs both facts: a visitor
 * who is not in the first steps still does not count as onboarded.
 */
const useViewer = (): Viewer => {
  const isLoggedIn = useSelector(loggedIn);
  const isInFirstSteps = useSelector(isOnboarding);
  return {
    isLoggedIn,
    isOnboarded: isLoggedIn && !isInFirstSteps,
    isStaff: Boolean(useSelector(myUserSelectors.isStaff)),
    flags: useFeatureFlags(),
    id: useSelector(myUserSelectors.id),
    fullName: useSelector(myUserSelectors.fullName),
    phoneNumber: useSelector(myUserSelectors.phoneNumber),
  };
};

/**
 * A component instead of a plain effect, so that its parent can choose by rendering it or not.
 * Mounting it again runs the effect again.
 */
const OnMount = ({ run }: { run(): void }) => {
  useEffect(run, [run]);
  return null;
};

/**
 * Kept apart from OnMount because useFocusEffect throws without a navigation context and a hook
 * cannot be called conditionally.
 */
const OnFocus = ({ run }: { run(): void }) => {
  useFocusEffect(run);
  return null;
};

/** Asks for the balance whenever the menu comes into view. */
const BalanceRefresh = () => {
  const dispatch = useDispatch();
  const drawerStatus = useContext(DrawerStatusContext);
  const isOnScreen = useContext(NavigationContext) !== undefined;
  // Must keep its identity between renders: both OnMount and OnFocus run again when they get a new
  // function, which would send a request on each render.
  const refresh = useCallback(() => {
    dispatch(impactSummaryActions.getImpactSummaryData());
  }, [dispatch]);
  // With no drawer around it but a navigation context, the menu is a screen and asks at each
  // focus.
  if (drawerStatus === undefined && isOnScreen) return <OnFocus run={refresh} />;
  // In a drawer, closing unmounts OnMount and opening mounts it anew, so each opening asks once.
  // With neither drawer nor navigation the status is undefined, which differs from CLOSED, so it
  // asks once on mounting.
  return drawerStatus !== DrawerStatus.CLOSED && <OnMount run={refresh} />;
};

interface RowProps {
  entry: MenuEntry;
  onPress(): void;
}

/**
 * The testID is the translated label, so it changes with the language and the wording. A disabled
 * entry only gets another text style; its press handler stays attached.
 */
const MenuRow = ({ entry, onPress }: RowProps) => {
  const styles = useStyles(getStyles);
  return (
    <CvnPressableOpacity testID={t(entry.label)} onPress={onPress} style={styles.row}>
      {entry.leftElement}
      <Text
        type={TextClass.p4}
        isBold={entry.labelBold}
        style={[styles.label, entry.disabled && styles.disabled]}
      >
        {t(entry.label)}
      </Text>
      {entry.rightElement}
    </CvnPressableOpacity>
  );
};

interface Props {
  /** Where the menu stands, for analytics. */
  analyticsLocation?: string;
  /** After every entry and every link at the end; for hosts that close then. */
  onMenuItemTappedCallback?(): void;
  menuItemToggleOverrides?: MenuToggles;
}

/** The menu of settings and shortcuts. */
export const Settings = ({
  analyticsLocation = 'Settings',
  onMenuItemTappedCallback,
  menuItemToggleOverrides: toggles,
}: Props) => {
  const styles = useStyles(getStyles);
  const { line } = useTheme().colors;
  const viewer = useViewer();
  const environment = useSelector(codeEnvironment);

  // The entry acts first and the host hears of it last, so a drawer closes after the navigation
  // was requested. Entries without an analyticsObject are not tracked, but the callback still runs
  // for them.
  const press = (entry: MenuEntry) => {
    entry.open(viewer);
    if (entry.analyticsObject)
      track(entry.analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, { source: analyticsLocation });
    onMenuItemTappedCallback?.();
  };

  return (
    <View>
      {viewer.isLoggedIn && <BalanceRefresh />}
      {viewer.isOnboarded && <MenuProfile toggles={toggles} />}
      {viewer.flags.ROUTING_AVAILABILITY && isSwitchedOn(MenuItem.ROUTING_AVAILABILITY, toggles) && (
        <AvailabilitySwitch analyticsLocation={analyticsLocation} />
      )}
      {visibleSections(viewer, toggles).map(({ title, entries }, index) => (
        <View key={title} style={index === 0 && viewer.isLoggedIn ? styles.firstSection : styles.section}>
          <Text type={TextClass.h7} boldness={TEXT_BOLDNESS.DEMI_BOLD} role="heading" aria-level={2}>
            {isInternal(title) && environment ? `${t(title)}: ${environment}` : t(title)}
          </Text>
          <Divider type={DividerType.Horizontal} color={line} style={styles.rule} />
          {entries.map((entry) => (
            <MenuRow key={entry.item} entry={entry} onPress={() => press(entry)} />
          ))}
        </View>
      ))}
      <MenuFooter analyticsLocation={analyticsLocation} onTapped={onMenuItemTappedCallback} />
    </View>
  );
};

const getStyles = ({ colors }: Theme) => ({
  firstSection: { marginTop: spacingScale.large },
  section: { marginTop: spacingScale[5] },
  rule: { marginTop: spacingScale[2], marginBottom: spacingScale[1] },
  row: { minHeight: 44, flexDirection: 'row' as const, alignItems: 'center' as const, gap: spacingScale[2] },
  label: { flex: 1 },
  disabled: { color: colors.gray, fontStyle: 'italic' as const },
});
