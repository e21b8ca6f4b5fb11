import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TAB_BAR_ACTION_ASK, TAB_BAR_ACTION_CHAT, TAB_BAR_ACTION_NOTE } from '@/base/analyticsEvents';
import { hasTwoPanes } from '@/base/device/panes';
import { type StringKey, t } from '@/base/strings';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { RouteName } from '@/navigation/routes';
import { activeNavigationService } from '@/navigation/service';

const { QUESTION, MESSAGE, FINDING } = ChatItemContentType_Client;

interface TabBarAction {
  title: StringKey;
  body: StringKey;
  isAvailable(flags: FeatureFlags): boolean;
  /** Where there is only one pane, the composer comes over it as a dialog. */
  dialog: RouteName;
  params: object;
  analyticsObject: string;
}

/** What can be started from the tab bar, by what the composer begins with. */
export const tabBarActions = {
  [QUESTION]: {
    title: 'suggested_tip_ask_question_title',
    body: 'suggested_tip_ask_question_body_with_break',
    isAvailable: () => true,
    dialog: 'NewItemScreenTransparentModal',
    params: { chatInputDefaultChatItemContentType: QUESTION },
    analyticsObject: TAB_BAR_ACTION_ASK,
  },
  [MESSAGE]: {
    title: 'suggested_tip_start_conversation_title',
    body: 'suggested_tip_start_conversation_body_with_break',
    isAvailable: (flags) => flags.TAB_BAR_ACTION_CHAT,
    dialog: 'NewItemScreenModal',
    params: { chatInputDefaultChatItemContentType: MESSAGE, defaultShowSearchCreateToField: true },
    analyticsObject: TAB_BAR_ACTION_CHAT,
  },
  [FINDING]: {
    title: 'suggested_tip_start_note_title',
    body: 'suggested_tip_start_note_body_with_break',
    isAvailable: (flags) => flags.TAB_BAR_ACTION_NOTE,
    dialog: 'NewItemScreenModal',
    params: { chatInputDefaultChatItemContentType: FINDING, defaultShowSearchCreateToField: true },
    analyticsObject: TAB_BAR_ACTION_NOTE,
  },
} satisfies Partial<Record<ChatItemContentType_Client, TabBarAction>>;

export type ActionType = keyof typeof tabBarActions;

export const analyticsSource = (tabName: string) => ({ source: `NavTabBar${tabName}` });

/** An action that isn't the user's does nothing. */
export const runTabBarAction = (type: ActionType, flags: FeatureFlags, tabName: string) => {
  const action: TabBarAction = tabBarActions[type];
  if (!action.isAvailable(flags)) return;
  activeNavigationService.navigate(hasTwoPanes() ? 'NewItemScreen' : action.dialog, action.params);
  track(action.analyticsObject, ANALYTICS_ACTION_EVENTS.CLICKED, analyticsSource(tabName));
};

/** The body as it reads behind the title on one line: without its break and its final stop. */
export const bodyOnOneLine = (body: string) => body.replace('\n', ' ').replace(/(?<!\.)\.$/, '');

export const actionTexts = (type: ActionType) => ({
  title: t(tabBarActions[type].title),
  body: bodyOnOneLine(t(tabBarActions[type].body)),
});
