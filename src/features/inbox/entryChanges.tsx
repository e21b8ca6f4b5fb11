import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  INBOX_ITEM_ARCHIVE,
  INBOX_ITEM_DELETE,
  INBOX_ITEM_DELETE_FOR_ALL,
  INBOX_ITEM_READ,
} from '@/base/analyticsEvents';
import type { ServiceError } from '@/base/apiErrors';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { InteractionEnum, inboxActions } from '@/domain/inbox/actions';
import type { FeedItem } from '@/models/feedItem';
import { isrlUtils } from '@/models/isrl';
import { ItemMembership } from '@/models/membership';
import { closeCase } from '@/navigation/closeCase';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { storeDispatch } from '@/runtime/store/handles';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { animateNextLayout } from '@/ui/motion/animateNextLayout';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { showFailure } from '@/ui/overlay/failures';
import { UndoNotice } from './UndoNotice';

/** An entry as it stood in its list when the user acted on it: a toast outlives the row. */
export interface ListedEntry {
  feedName: string;
  entry: FeedItem;
  isInArchivedFeed: boolean;
  source: string;
  closeRow(): void;
  /** In place of `toast.show()`, for a list that takes its toasts along when it goes. */
  showToast?(toast: CvnToast): void;
  /** Toasts stand that far above their usual place. */
  getToastLift(): number;
}

const trackClick = ({ entry, source }: ListedEntry, object: string, properties = {}) =>
  track(object, ANALYTICS_ACTION_EVENTS.CLICKED, { ...properties, inboxItemId: entry.id, source });

const namesOf = ({ feedName, entry }: ListedEntry) => ({
  feedName,
  inboxItemId: entry.id,
  itemIsrl: entry.itemIsrl,
});

/** The list has shown the change as done; now it tells why it was not, and shows the entry as it was. */
const takeBack =
  ({ feedName, entry }: ListedEntry, interaction: InteractionEnum, wasListed = true) =>
  (errors: ServiceError[]) => {
    showFailure(errors);
    storeDispatch(
      inboxActions.takeBackInboxChange({ interaction, feedName, inboxItems: [entry], wasListed }),
    );
  };

/** It may be open beside the list, where it would go on taking messages and Impact. */
const forgetCase = async (itemIsrl: FeedItem['itemIsrl']) => {
  await closeCase(isrlUtils.toString(itemIsrl));
  const uuid = isrlUtils.fromAny(itemIsrl)?.objectUuid;
  if (uuid) storeDispatch(itemMembershipActions.deleteAuthData(uuid));
};

export const toggleRead = (listed: ListedEntry) => {
  const { feedName, entry } = listed;
  const isRead = Boolean(entry.isUnread);
  const failureCallback = takeBack(listed, InteractionEnum.READ);
  listed.closeRow();
  storeDispatch(
    inboxActions.putInboxItemIsRead({ feedName, isRead, itemIsrls: [entry.itemIsrl], failureCallback }),
  );
  trackClick(listed, INBOX_ITEM_READ, { isRead });
};

export const toggleArchived = (listed: ListedEntry) => {
  const { entry, isInArchivedFeed } = listed;
  const send = (isArchived: boolean, failureCallback: (errors: ServiceError[]) => void) => {
    animateNextLayout();
    storeDispatch(
      inboxActions.putInboxItemIsArchived({
        ...namesOf(listed),
        isArchived,
        isInArchivedFeed,
        inboxItem: entry,
        failureCallback,
      }),
    );
  };

  let isUndone = false;
  let isRefused = false;
  const undo = () => {
    if (isUndone) return;
    isUndone = true;
    toast.hide();
    // Of an entry that was never moved, there is nothing to undo.
    send(isInArchivedFeed, (errors) => takeBack(listed, InteractionEnum.ARCHIVE, isRefused)(errors));
  };
  const text = t(isInArchivedFeed ? 'inbox_item_unarchived' : 'inbox_item_archived');
  const toast = new CvnToast({
    type: ToastType.SUCCESS,
    offset: { top: -listed.getToastLift() },
    comp: () => <UndoNotice text={text} onUndo={undo} />,
  });

  if (listed.showToast) listed.showToast(toast);
  else toast.show();
  send(!isInArchivedFeed, (errors) => {
    isRefused = true;
    toast.hide();
    listed.closeRow();
    takeBack(listed, InteractionEnum.ARCHIVE)(errors);
  });
  trackClick(listed, INBOX_ITEM_ARCHIVE, { isArchived: !isInArchivedFeed });
};

export const askToDelete = (listed: ListedEntry) => {
  const remove = (propagateToItemSetting?: true) => () => {
    CvnAlertModal.dismiss();
    setTimeout(() => {
      const failureCallback = takeBack(listed, InteractionEnum.DELETE);
      animateNextLayout();
      storeDispatch(
        inboxActions.deleteInboxItem({
          ...namesOf(listed),
          propagateToItemSetting,
          failureCallback,
          successCallback: () => void forgetCase(listed.entry.itemIsrl),
        }),
      );
      trackClick(listed, propagateToItemSetting ? INBOX_ITEM_DELETE_FOR_ALL : INBOX_ITEM_DELETE);
    }, DEFAULT_TRANSITION_ANIMATION_DURATION);
  };
  const cancel = {
    title: t('cancel'),
    type: ButtonClass.CLEAR,
    onPress: () => {
      CvnAlertModal.dismiss();
      listed.closeRow();
    },
  };
  const deletions = ItemMembership.isManager({ role: listed.entry.membershipRole })
    ? [
        { title: t('delete_for_me'), type: ButtonClass.RED, onPress: remove() },
        { title: t('delete_for_all'), type: ButtonClass.PURPLE, onPress: remove(true) },
      ]
    : [{ title: t('delete'), type: ButtonClass.RED, onPress: remove() }];
  CvnAlertModal.alert(t('inbox_delete_confirmation_title'), t('inbox_delete_confirmation_body'), [
    ...deletions,
    cancel,
  ]);
};
