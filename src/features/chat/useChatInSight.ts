import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useSyncExternalStore } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { itemSelectors } from '@/domain/access/selectors';
import { chatActions } from '@/domain/chats/actions';
import type { ISRL } from '@/models/isrl';
import { isInSight, onSightChange } from '@/navigation/sight';
import { CVN_NOTIFICATION_PROVIDER_REF } from '@/runtime/push/handle';
import type { AppState } from '@/runtime/store/state';

/** What comes while the chat is seen is not new afterwards. The whole case may lie below something else. */
export const useChatInSight = (itemIsrl: ISRL, isOpen: boolean) => {
  const dispatch = useDispatch();
  const chatUuid = useSelector((state: AppState) => itemSelectors.chatUuidsForItem(state, { itemIsrl })[0]);
  const screen = useContext(NavigationContext);
  const isSeen = useSyncExternalStore(onSightChange, () => !screen || isInSight(screen)) && isOpen;
  useEffect(() => {
    if (!isSeen || !chatUuid) return;
    const markSeen = () => void dispatch(chatActions.resetNewItemsCount(chatUuid));
    markSeen();
    return markSeen;
  }, [dispatch, chatUuid, isSeen]);

  // A push about the case would only repeat what its chat shows.
  useEffect(() => {
    if (!isOpen) return;
    CVN_NOTIFICATION_PROVIDER_REF.current?.addToBlocklist({ itemIsrl });
    return () => void CVN_NOTIFICATION_PROVIDER_REF.current?.removeFromBlocklist({ itemIsrl });
  }, [itemIsrl, isOpen]);
};
