import { StackActions, useNavigation, usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { hasTwoPanes } from '@/base/device/panes';
import { ITEM_ENTER_METHOD, ITEM_TYPE_ENUM } from '@/base/enums';
import type { CaseScreenParams } from '@/features/case/caseRoute';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { openCase } from '@/navigation/openCase';
import { MainNavigationService } from '@/navigation/service';
import { letGoOfText } from '@/navigation/typedText';
import { useIsMounted } from '@/ui/hooks/refs';
import { useTypedText } from '@/ui/input/useFieldText';

const { NEW_ITEM, SEARCH } = ITEM_ENTER_METHOD;

export type Exits = ReturnType<typeof useExits>;

/** All ways back out of the composer ask before a message is lost; a logout does not. What else opens spares it. */
export const useKeptMessage = (hasMessage: boolean, { isHere }: Exits, ask: () => void) => {
  const navigation = useNavigation();
  useTypedText(hasMessage);
  usePreventRemove(hasMessage, ({ data: { action } }) => {
    if (isHere() && ['GO_BACK', 'POP'].includes(action.type)) ask();
    else navigation.dispatch(action);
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

  const toCase = (params: CaseScreenParams, replacesPane: boolean) => {
    const isAlone = replacesPane && hasTwoPanes();
    if (isModal) close();
    else if (isAlone) {
      hasLeft.current = true;
      letGoOfText(route.key);
    }
    void openCase(params, { isAlone });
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
      if (isModal) close();
      void MainNavigationService.navigate('PackScreen', { packIsrlStr: isrlUtils.toString(packIsrl) });
    },
  };
};
