import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { itemSelectors } from '@/domain/access/selectors';
import { chatActions } from '@/domain/chats/actions';
import type { ISRL } from '@/models/isrl';
import { CVN_NOTIFICATION_PROVIDER_REF } from '@/runtime/push/handle';
import type { AppState } from '@/runtime/store/state';

/** A push about the case would only repeat what its chat shows, and what came there meanwhile is not new afterwards. */
export const useChatInSight = (itemIsrl: ISRL, isInSight: boolean) => {
  const dispatch = useDispatch();
  const chatUuid = useSelector((state: AppState) => itemSelectors.chatUuidsForItem(state, { itemIsrl })[0]);
  useEffect(() => {
    if (!isInSight) return;
    const markSeen = () => chatUuid && dispatch(chatActions.resetNewItemsCount(chatUuid));
    markSeen();
    CVN_NOTIFICATION_PROVIDER_REF.current?.addToBlocklist({ itemIsrl });
    return () => {
      markSeen();
      CVN_NOTIFICATION_PROVIDER_REF.current?.removeFromBlocklist({ itemIsrl });
    };
  }, [dispatch, itemIsrl, chatUuid, isInSight]);
};
