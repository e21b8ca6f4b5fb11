import {
  type CommonActions,
  type NavigationAction,
  StackActions,
  useNavigation,
  usePreventRemove,
  useRoute,
} from '@react-navigation/native';
import { useRef } from 'react';
import { hasTwoPanes } from '@/base/device/panes';
import { ITEM_ENTER_METHOD, ITEM_TYPE_ENUM } from '@/base/enums';
import type { CaseScreenParams } from '@/features/case/caseRoute';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { useIsMounted } from '@/ui/hooks/refs';

const { NEW_ITEM, SEARCH } = ITEM_ENTER_METHOD;

export type Exits = ReturnType<typeof useExits>;

type Reset = Extract<CommonActions.Action, { type: 'RESET' }>;

/** Whether a case is to open in place of all that its pane shows. The browser's way forward brings known screens. */
const opensCase = (action: NavigationAction): action is Reset => {
  const last = action.type === 'RESET' && (action as Reset).payload?.routes.at(-1);
  return !!last && !('key' in last) && last.name.startsWith('CaseScreen');
};

/**
 * All ways back out of the composer ask before a message is lost; a logout does not. In a pane, under a case that is
 * opened beside it, the composer waits to be gone back to.
 */
export const useKeptMessage = (
  hasMessage: boolean,
  { outlastsLook: isInPane, isHere }: Exits,
  ask: () => void,
) => {
  const navigation = useNavigation();
  const route = useRoute();
  usePreventRemove(hasMessage, ({ data: { action } }) => {
    const composer = navigation.getState()?.routes.find(({ key }) => key === route.key);
    if (isHere() && ['GO_BACK', 'POP'].includes(action.type)) ask();
    else if (isInPane && isHere() && composer && opensCase(action) && action.payload) {
      const routes = action.payload.routes.toSpliced(-1, 0, composer);
      navigation.dispatch({ ...action, payload: { routes, index: routes.length - 1 } });
    } else navigation.dispatch(action);
  });
};

/** The ways out of the composer. */
export const useExits = () => {
  const navigation = useNavigation();
  const route = useRoute();
  const isModal = route.name !== 'NewItemScreen';
  const isMounted = useIsMounted();
  /** By a way out of its own, and not because something else opened in its place. */
  const hasLeft = useRef(false);
  const isHere = () => isMounted.current && !hasLeft.current;

  /** This very screen, also where a dialog has opened above it. */
  const close = () => {
    if (!isHere()) return;
    hasLeft.current = true;
    navigation.dispatch((stack) => ({ ...StackActions.pop(), source: route.key, target: stack.key }));
  };

  /** For what opens next, which in a single pane takes a composer over it along. */
  const leave = () => {
    if (!isModal) return;
    if (hasTwoPanes()) close();
    else hasLeft.current = true;
  };

  const toCase = (params: CaseScreenParams, replacesPane: boolean) => {
    leave();
    if (hasTwoPanes() && replacesPane) {
      hasLeft.current = true;
      void activeNavigationService.resetToRouteNames(['SplashScreen', 'CaseScreenReplace'], [null, params]);
    } else void activeNavigationService.navigate('CaseScreen', params);
  };
  const existing = (itemIsrl: AnyIsrl) => ({
    createNewItem: false,
    itemIsrlStr: isrlUtils.toString(itemIsrl),
    refreshData: false,
  });

  return {
    close,
    /** Whether the composer is still there, with its text, when the user comes back from a look at a case. */
    outlastsLook: !isModal,
    hasLeft,
    isHere,
    /** In a pane the user may have gone on to a case, and is not to be fetched back from it. */
    isInFront: () => isHere() && (isModal || navigation.isFocused()),
    /** In place of the composer, which has done its work. */
    enter: (itemIsrl: AnyIsrl, params?: CaseScreenParams) =>
      toCase({ ...existing(itemIsrl), itemEnterMethod: NEW_ITEM, ...params }, true),
    look: (itemIsrl: AnyIsrl, params?: CaseScreenParams) =>
      toCase({ ...existing(itemIsrl), itemEnterMethod: SEARCH, ...params }, false),
    createCase: (createNewItemTitle: string) =>
      toCase(
        {
          createNewItem: true,
          createNewItemType: ITEM_TYPE_ENUM.COMMUNITY_CASE,
          createNewItemTitle,
          itemEnterMethod: NEW_ITEM,
        },
        true,
      ),
    openPack: (packIsrl: AnyIsrl) => {
      leave();
      void MainNavigationService.navigate('PackScreen', { packIsrlStr: isrlUtils.toString(packIsrl) });
    },
  };
};
