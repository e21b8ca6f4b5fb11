/*
 * Holds the menu as data: sections of entries, each with a label, an optional condition on the
 * viewer and an action. visibleSections first drops whole sections by their condition, then
 * entries by toggle and condition, and last the sections left empty. The viewer is passed in both
 * to the conditions and to open, so nothing here reads the store; the two staff log-in entries do
 * dispatch to it. A toggle cannot reveal an entry whose condition refuses the viewer.
 */
import type { ReactNode } from 'react';
import * as analytics from '@/base/analyticsEvents';
import { RESTRICTED_USER_ID } from '@/base/constants';
import { hasTwoPanes } from '@/base/device/panes';
import { EmailType, generateEmailUrl } from '@/base/mail';
import { openURL } from '@/base/platform';
import { CASE_FORM_URL, rootUrl } from '@/base/settings';
import { type StringKey, t } from '@/base/strings';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { openPageAsScreen } from '@/navigation/openPage';
import type { RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { authActions } from '@/runtime/auth/actions';
import { storeDispatch } from '@/runtime/store/handles';
import { alertOkay } from '@/ui/overlay/failures';
import { DEFAULT_TOGGLES, MenuItem, type MenuToggles } from './menuItems';
import { openImpactPurchase, openOwnProfile } from './menuPages';
import { shareApp } from './shareApp';

/** Who looks at the menu. */
export interface Viewer {
  isLoggedIn: boolean;
  /** Signed in, and done with the first steps. */
  isOnboarded: boolean;
  /**
   * Not tied to isLoggedIn by this type; staffInside checks the two together where both matter.
   */
  isStaff: boolean;
  flags: FeatureFlags;
  id?: number;
  fullName?: string;
  phoneNumber?: string;
}

export interface MenuEntry {
  /**
   * Serves as the toggle key and as the React key of the row, so it must be unique within a
   * section.
   */
  item: MenuItem;
  label: StringKey;
  /**
   * Absent means no condition. It is asked only after the section's own condition has passed, so
   * it need not repeat that one.
   */
  isFor?(viewer: Viewer): boolean;
  /**
   * Gets the viewer of the current render, so an action can use the id or name without looking
   * them up.
   */
  open(viewer: Viewer): void;
  /**
   * Without it a press is not tracked.
   */
  analyticsObject?: string;
  /** Looks switched off, but still answers. */
  disabled?: boolean;
  labelBold?: boolean;
  /** Before the text. */
  leftElement?: ReactNode;
  /** At the end of the row. */
  rightElement?: ReactNode;
}

const everybodyInside = ({ isOnboarded }: Viewer) => isOnboarded;
const staff = ({ isStaff }: Viewer) => isStaff;
/**
 * Stricter than staff: log-in-as and sign-up-as also need a session, while the environment and
 * device entries need isStaff alone.
 */
const staffInside = ({ isLoggedIn, isStaff }: Viewer) => isLoggedIn && isStaff;
const isRestricted = ({ id }: Viewer) => id === RESTRICTED_USER_ID;

/**
 * Returns the handler instead of navigating, so that building the lists below triggers nothing.
 * RouteName lets the type checker refuse an unknown route.
 */
const to = (route: RouteName) => () => {
  MainNavigationService.navigate(route);
};

const tellLaunchDate = () => alertOkay(t('launch_date_tbd'), '');

/**
 * Puts the viewer's id, name and phone number into the mail address; each of them may be
 * undefined.
 */
const reportIssue = ({ id, fullName, phoneNumber }: Viewer) => {
  openURL(generateEmailUrl({ emailType: EmailType.REPORT_ISSUE, userId: id, fullName, phoneNumber }));
};

/**
 * With two panes the form opens as a page inside the app, otherwise its address goes to openURL.
 */
const submitCase = () => {
  if (hasTwoPanes()) openPageAsScreen({ title: t('side_menu_submit_case_title'), url: CASE_FORM_URL });
  else openURL(CASE_FORM_URL);
};

/**
 * The section's isFor and the entry's isFor must both pass for an entry to show.
 */
interface MenuSection {
  title: StringKey;
  entries: MenuEntry[];
  isFor?(viewer: Viewer): boolean;
}

const INTERNAL: MenuSection = {
  title: 'side_menu_section_title_1',
  // Applies to the whole section, so the restricted account does not see it even with isStaff set,
  // and even with the developer entries switched on.
  isFor: (viewer) => !isRestricted(viewer),
  entries: [
    { item: MenuItem.DEV_DEBUG, label: 'side_menu_debug', open: to('DebugModal') },
    {
      item: MenuItem.DEV_COMPONENT_GALLERY,
      label: 'side_menu_component_gallery',
      open: to('ComponentGalleryScreen'),
    },
    {
      item: MenuItem.STAFF_LOG_IN_AS,
      label: 'side_menu_login_as_user',
      isFor: staffInside,
      // These lists live outside any component, so useDispatch is not available and the store is
      // reached through storeDispatch.
      open: () => storeDispatch(authActions.logInAs()),
    },
    {
      item: MenuItem.STAFF_SIGN_UP_AS,
      label: 'side_menu_signup_as_user',
      isFor: staffInside,
      open: () => storeDispatch(authActions.signUpAs()),
    },
    {
      item: MenuItem.ENVIRONMENT_DEBUG,
      label: 'side_menu_environment',
      isFor: staff,
      open: to('EnvironmentModal'),
    },
    { item: MenuItem.DEVICE_DEBUG, label: 'side_menu_device', isFor: staff, open: to('DeviceModal') },
  ],
};

/**
 * All of these entries are off in DEFAULT_TOGGLES, so the section appears only where a host
 * switches at least one on, and then only for onboarded viewers.
 */
const SHORTCUTS: MenuSection = {
  title: 'side_menu_section_title_shortcuts',
  isFor: everybodyInside,
  entries: [
    { item: MenuItem.HOME, label: 'side_menu_home', open: to('HomeTab') },
    { item: MenuItem.TRAINING, label: 'side_menu_training', open: to('TrainingTab') },
    { item: MenuItem.INBOX, label: 'side_menu_inbox', open: to('InboxTab') },
    { item: MenuItem.PROFILE, label: 'side_menu_profile', open: openOwnProfile },
    {
      item: MenuItem.CME,
      label: 'side_menu_cme',
      // The flag comes on top of the toggle: a host that passes true still gets no entry for a
      // viewer without it.
      isFor: ({ flags }) => flags.CME,
      open: to('CmeTab'),
      analyticsObject: analytics.SIDEBAR_MENU_CME,
    },
    { item: MenuItem.LEADERBOARD, label: 'side_menu_leaderboard', open: to('ImpactTab') },
  ],
};

/**
 * Has no condition of its own, because dark mode is offered to visitors too; the other two entries
 * ask for an onboarded viewer themselves.
 */
const PREFERENCES: MenuSection = {
  title: 'side_menu_section_title_2',
  entries: [
    {
      item: MenuItem.PREFERENCES_DARK_MODE,
      label: 'side_menu_dark_mode_preferences',
      open: to('DarkModePreferencesModal'),
    },
    {
      item: MenuItem.PREFERENCES_CASE,
      label: 'side_menu_case_solve_settings',
      isFor: ({ isOnboarded, flags }) => isOnboarded && !flags.APP_CONSUMER,
      open: to('CaseRecommendationsModal'),
    },
    {
      item: MenuItem.PREFERENCES_NOTIFICATION,
      label: 'side_menu_notification_preferences',
      isFor: everybodyInside,
      open: to('NotificationPreferencesModal'),
    },
  ],
};

/**
 * With the default toggles only the redeem entry can appear, so without IMPACT_REDEMPTION the
 * whole section drops out.
 */
const IMPACT: MenuSection = {
  title: 'side_menu_section_title_3',
  isFor: everybodyInside,
  entries: [
    {
      item: MenuItem.REDEEM_IMPACT,
      label: 'side_menu_redeem_impact',
      isFor: ({ flags }) => flags.IMPACT_REDEMPTION,
      open: to('RedeemImpactScreenModal'),
      analyticsObject: analytics.SIDEBAR_MENU_REDEEM_IMPACT,
    },
    {
      item: MenuItem.CONNECT_WALLET,
      label: 'side_menu_connect_wallet',
      // Needs both this flag and a host toggle set to true, and then a press only shows the alert
      // about the launch date.
      isFor: ({ flags }) => flags.IMPACT_WALLET,
      open: tellLaunchDate,
      analyticsObject: analytics.SIDEBAR_MENU_CONNECT_WALLET,
      disabled: true,
    },
  ],
};

/**
 * No conditions at all, so with default toggles every viewer gets both entries.
 */
const CONTACT: MenuSection = {
  title: 'side_menu_section_title_4',
  entries: [
    {
      item: MenuItem.SEND_FEEDBACK,
      label: 'side_menu_feedback',
      open: () => openPageAsScreen({ title: t('side_menu_feedback'), url: `${rootUrl}/contact` }),
      analyticsObject: analytics.SIDEBAR_MENU_FEEDBACK,
    },
    {
      item: MenuItem.REPORT_ISSUE,
      label: 'side_menu_report_issue',
      open: reportIssue,
      analyticsObject: analytics.SIDEBAR_MENU_REPORT_ISSUE,
    },
  ],
};

/**
 * Mixes audiences, so the conditions sit on the entries: a visitor is left with sharing alone.
 */
const OTHER: MenuSection = {
  title: 'side_menu_section_title_5',
  entries: [
    {
      item: MenuItem.ADD_FUNDS,
      label: 'side_menu_purchase_impact',
      isFor: ({ isOnboarded, flags }) => isOnboarded && flags.IMPACT_PURCHASE,
      open: openImpactPurchase,
      analyticsObject: analytics.SIDEBAR_MENU_PURCHASE_IMPACT,
    },
    {
      item: MenuItem.CREATE_TRAINING_VLM_CASE,
      label: 'side_menu_submit_case',
      // Three conditions: onboarded, not a consumer, and not the restricted account. The last is
      // repeated here because the check on the internal section covers only that section.
      isFor: (viewer) => viewer.isOnboarded && !viewer.flags.APP_CONSUMER && !isRestricted(viewer),
      open: submitCase,
      analyticsObject: analytics.SIDEBAR_MENU_SUBMIT_CASE,
    },
    {
      item: MenuItem.SHARE_APP,
      label: 'side_menu_share',
      open: shareApp,
      analyticsObject: analytics.SIDEBAR_MENU_SHARE_APP,
    },
    {
      item: MenuItem.LOG_OUT,
      label: 'side_menu_log_out',
      isFor: ({ isLoggedIn }) => isLoggedIn,
      open: to('LogoutModal'),
      analyticsObject: analytics.SIDEBAR_MENU_LOGOUT,
    },
  ],
};

/**
 * The order here is the order on screen. Titles must differ, since they serve as React keys and
 * isInternal recognises its section by title.
 */
const sections = [INTERNAL, SHORTCUTS, PREFERENCES, IMPACT, CONTACT, OTHER];

/**
 * Uses ?? and not ||, so an explicit false is kept. For HOME, { Home: true } gives true and no
 * toggles give the default false; SHARE_APP is in neither place and ends at true.
 */
export const isSwitchedOn = (item: MenuItem, toggles: MenuToggles = {}) =>
  toggles[item] ?? DEFAULT_TOGGLES[item] ?? true;

/** What the viewer gets to see; a section without entries goes with its title. */
export const visibleSections = (viewer: Viewer, toggles?: MenuToggles) =>
  sections
    .filter(({ isFor }) => isFor?.(viewer) ?? true)
    .map(({ title, entries }) => ({
      title,
      entries: entries.filter(({ item, isFor }) => isSwitchedOn(item, toggles) && (isFor?.(viewer) ?? true)),
    }))
    .filter(({ entries }) => entries.length > 0);

/**
 * visibleSections returns new objects, so the section is known by its title and not by identity.
 */
export const isInternal = (title: StringKey) => title === INTERNAL.title;
