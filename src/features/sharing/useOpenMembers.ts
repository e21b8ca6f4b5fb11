import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { hasTwoPanes } from '@/base/device/panes';
import { memberFilterForCase } from '@/domain/access/memberFilter';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { rememberFocus } from '@/ui/hooks/useFocusNet';

/** Opens the screen on which the members of a case are edited, and takes the focus back from it. */
export const useOpenMembers = (itemIsrl?: ISRL | null) => {
  const store = useStore<AppState>();
  // That screen is loaded on demand: when it is there, this one is hidden and has lost the focus.
  const navigation = useContext(NavigationContext);
  const returnFocus = useRef<() => void>(undefined);
  useEffect(
    () =>
      navigation?.addListener('focus', () => {
        if (returnFocus.current) setTimeout(returnFocus.current);
        returnFocus.current = undefined;
      }),
    [navigation],
  );

  return (options?: { showShareBar: boolean }) => {
    returnFocus.current = rememberFocus({ letGo: !hasTwoPanes() });
    MainNavigationService.navigate(hasTwoPanes() ? 'ItemMembersModalPopup' : 'ItemMembersScreenModal', {
      itemIsrlStr: isrlUtils.toString(itemIsrl),
      editable: !itemSettingSelectors.isDiscussion(store.getState(), { itemIsrl }),
      customMemberFilter: memberFilterForCase(store.getState(), { itemIsrl }),
      ...options,
    });
  };
};
